using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Tundrelle.Play.Checks.Code;

/// <summary>Maps an IL offset to its source file and line; needs the assembly's PDB file.</summary>
internal sealed class SourceLines : IDisposable
{
    private readonly MetadataReaderProvider? _provider;
    private readonly MetadataReader? _symbols;

    public SourceLines(Assembly assembly)
    {
        string file = Path.ChangeExtension(assembly.Location, ".pdb");
        if (!File.Exists(file))
            return;
        _provider = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(file));
        _symbols = _provider.GetMetadataReader();
    }

    public (string File, int Line) Find(MethodBase method, int offset)
    {
        string file = $"{method.DeclaringType}.{method.Name}";
        int line = 0;
        if (_symbols is null)
            return (file, line);
        var handle = MetadataTokens.MethodDefinitionHandle(method.MetadataToken).ToDebugInformationHandle();
        foreach (var point in _symbols.GetMethodDebugInformation(handle).GetSequencePoints())
        {
            if (point.Offset > offset)
                break;
            if (point.IsHidden)
                continue;
            file = _symbols.GetString(_symbols.GetDocument(point.Document).Name);
            line = point.StartLine;
        }
        int source = file.Replace('\\', '/').LastIndexOf("/src/", StringComparison.Ordinal);
        return (source < 0 ? file : file[(source + 1)..], line);
    }

    public void Dispose() => _provider?.Dispose();
}

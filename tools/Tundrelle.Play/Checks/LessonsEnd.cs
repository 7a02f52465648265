using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Tutorials;

namespace Tundrelle.Play.Checks;

/// <summary>Every lesson can be read and followed to its end. One that fails on a few seeds is judged on a hundred.</summary>
internal sealed class LessonsEnd : ICheck
{
    private const int FewSeeds = 3;
    private const int AllSeeds = 100;
    private const int Jobs = 2;

    public IEnumerable<ContentFault> Run(GameContent content) => LessonTrial.FindFaults(content) is [_, ..] faults ? faults :
        from script in LessonTrial.Scripts(content)
        where !LessonWalks.Play(content, script, FewSeeds, Jobs).IsSound
        let walks = LessonWalks.Play(content, script, AllSeeds, Jobs)
        where !walks.IsSound
        select new ContentFault(content.Files.FileOf("scripts/" + script)!, 0, walks.ToString());
}

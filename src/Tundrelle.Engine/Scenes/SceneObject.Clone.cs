using Tundrelle.Engine.Templates;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Scenes;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies the object with its descendants and their components' public properties. References into the original are mapped
    /// to the clone. Its name is the original's plus "(Clone)".
    /// </summary>
    /// <param name="parent">Defaults to the original's parent; the local transform is kept either way.</param>
    public SceneObject Clone(SceneObject? parent = null)
    {
        var map = new CloneMap();
        var clone = CopyTree(this, parent ?? Parent, map, active: false);
        CopyValues(this, clone, map);
        clone.Name = Name + "(Clone)";
        clone.Active = _activeSelf;
        return clone;
    }

    private static SceneObject CopyTree(SceneObject original, SceneObject? parent, CloneMap map, bool active)
    {
        var clone = new SceneObject(original.World, original.Name, parent, active) { Tag = original.Tag, Layer = original.Layer };
        map.Add(original, clone);
        foreach (var component in original._components)
            clone.Add(ComponentType.Of(component.GetType()).Make());
        foreach (var child in original._children)
            CopyTree(child, clone, map, child._activeSelf);
        return clone;
    }

    private static void CopyValues(SceneObject original, SceneObject clone, CloneMap map)
    {
        clone.LocalAngles = original._localAngles;
        clone.LocalScale = original._localScale;
        clone.LocalPosition = original._localPosition;
        for (int i = 0; i < original._components.Count; i++)
        {
            var from = original._components[i];
            if (from is Rectangle rectangle)
            {
                ((Rectangle)clone._components[i]).Place(rectangle.AnchorMin, rectangle.AnchorMax, rectangle.Pivot,
                    rectangle.AnchoredPosition, rectangle.SizeDelta);
                continue;
            }
            foreach (var property in ComponentType.Of(from.GetType()).Copied)
                property.Copy(from, clone._components[i], map);
        }
        for (int i = 0; i < original._children.Count; i++)
            CopyValues(original._children[i], clone._children[i], map);
    }
}

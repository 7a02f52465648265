using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>
/// The box of an object on a canvas, y up. The anchors name a part of the parent's box (0,0 lower left, 1,1 upper right);
/// the size delta is added to that part's size; the anchored position is the pivot's offset from that part.
/// The place and size follow at once when anything changes.
/// </summary>
public sealed class Rectangle : Component
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100);
    private Vector2 _size = new(100);
    private Vector2 _childrenSawMin;
    private Vector2 _childrenSawSize;
    private bool _placing;

    public Vector2 AnchorMin { get => _anchorMin; set { _anchorMin = value; Arrange(); } }

    public Vector2 AnchorMax { get => _anchorMax; set { _anchorMax = value; Arrange(); } }

    public Vector2 Pivot { get => _pivot; set { _pivot = value; Arrange(); } }

    public Vector2 AnchoredPosition { get => _anchoredPosition; set { _anchoredPosition = value; Arrange(); } }

    public Vector3 AnchoredPosition3D
    {
        get => new(_anchoredPosition, Object.LocalPosition.Z);
        set
        {
            Object.LocalPosition = Object.LocalPosition with { Z = value.Z };
            AnchoredPosition = value.AsVector2();
        }
    }

    /// <summary>How much larger the box is than the part of the parent that the anchors name; (0, 0) fills it.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set { _sizeDelta = value; Arrange(); } }

    /// <summary>The size that results, in canvas units.</summary>
    public Vector2 Size
    {
        get => _size;
        set => SizeDelta = value - (_anchorMax - _anchorMin) * ParentSize;
    }

    /// <summary>The lower left corner in the object's space.</summary>
    public Vector2 Min => -_pivot * _size;

    public Vector2 Max => Min + _size;

    /// <summary>Is a point of the object's space inside the box?</summary>
    public bool Contains(Vector2 point)
        => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;

    /// <summary>The distances of the box's lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _pivot * _sizeDelta;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The distances of the box's upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + (Vector2.One - _pivot) * _sizeDelta;
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>Raised when the size has changed.</summary>
    public event Action? Resized;

    /// <summary>Raised when a child is added, removed, activated, deactivated, reordered or resized.</summary>
    public event Action? ContentChanged;

    private Vector2 ParentSize => Object.Parent?.Rect?._size ?? Vector2.Zero;

    /// <summary>The point of the parent that the anchored position is relative to.</summary>
    private Vector2 Reference
    {
        get
        {
            var parent = Object.Parent?.Rect;
            return parent is null ? Vector2.Zero : parent.Min + _anchorMin * parent._size
                + (_anchorMax - _anchorMin) * parent._size * _pivot;
        }
    }

    /// <summary>Sets anchors, pivot, position and size at once.</summary>
    public void Place(Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 anchoredPosition, Vector2 sizeDelta)
    {
        _anchorMin = anchorMin;
        _anchorMax = anchorMax;
        _pivot = pivot;
        _anchoredPosition = anchoredPosition;
        _sizeDelta = sizeDelta;
        Arrange();
    }

    internal void Attached()
    {
        Object.Rect = this;
        ParentChanged();
    }

    internal void ParentChanged()
    {
        _anchoredPosition = Object.LocalPosition.AsVector2() - Reference;
        Arrange();
    }

    internal void PlaceChanged()
    {
        if (!_placing)
            _anchoredPosition = Object.LocalPosition.AsVector2() - Reference;
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        _sizeDelta = max - min;
        _anchoredPosition = min + _pivot * _sizeDelta;
        Arrange();
    }

    private void Arrange()
    {
        if (Object is null)
            return;
        _placing = true;
        Object.LocalPosition = new Vector3(Reference + _anchoredPosition, Object.LocalPosition.Z);
        _placing = false;
        var size = (_anchorMax - _anchorMin) * ParentSize + _sizeDelta;
        bool resized = size != _size;
        _size = size;
        ArrangeChildren();
        if (!resized)
            return;
        Resized?.Invoke();
        Object.Parent?.Rect?.ReportContentChange();
    }

    internal void ReportContentChange() => ContentChanged?.Invoke();

    /// <summary>Children are arranged again only when the box's size or pivot has changed, not when it merely moves.</summary>
    private void ArrangeChildren()
    {
        if (_childrenSawMin == Min && _childrenSawSize == _size)
            return;
        _childrenSawMin = Min;
        _childrenSawSize = _size;
        foreach (var child in Object.ChildList)
            child.Rect?.Arrange();
    }
}

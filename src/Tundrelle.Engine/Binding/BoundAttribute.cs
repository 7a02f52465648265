namespace Tundrelle.Engine.Binding;

/// <summary>
/// Marks a method that content calls by name: buttons, ends of tweens, events of clips. It takes nothing or one argument
/// (a constant, or the object that calls) and returns nothing or a routine, which then runs on the component.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BoundAttribute : Attribute;

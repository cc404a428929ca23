namespace Lampshore.ContentCompiler;

/// <summary>One job of the compiler. Every class derived from this one is found and run.</summary>
public abstract class Step
{
    public abstract string Name { get; }

    /// <summary>
    /// Files and folders, from the repository's root, whose change makes the step run again: its content and the code that
    /// decides what comes out.
    /// </summary>
    public abstract string[] Inputs { get; }

    /// <summary>What of an input makes the step run again when it changes: usually all.</summary>
    public virtual byte[] Relevant(string file, byte[] bytes) => bytes;

    /// <summary>Files and folders below the resources that only this step writes. They are removed before it runs.</summary>
    public virtual string[] Outputs => [];

    /// <summary>Steps whose output this one reads. They run first, and their changes count as its own.</summary>
    public virtual string[] After => [];

    /// <summary>
    /// Reports faults through <see cref="Build.Error"/>, or throws a <see cref="ContentException"/> when it cannot go on.
    /// </summary>
    public abstract void Run(Build build);
}

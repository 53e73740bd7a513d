namespace Qorlith;

/// <summary>Makes one aspect of a view follow the messages of its entity.</summary>
public abstract class QorSynchronizer<T>
{
    /// <summary>The command that lets a base's held-back death play.</summary>
    protected const string DeadCommand = "dead";

    /// <summary>The simulation refills the message in every tick: copy what is needed later.</summary>
    public virtual void Sync(T msg)
    {
    }

    /// <summary>Once a frame, with the scaled delta.</summary>
    public virtual void Update(float _dt)
    {
    }

    /// <summary>The view's life ends: releases what this syncer holds.</summary>
    public virtual void OnDestroy()
    {
    }

    /// <summary>The view is made ready for its next life.</summary>
    public virtual void OnReset()
    {
    }

    /// <summary>A command from outside the simulation.</summary>
    public virtual void Command(string cmd)
    {
    }
}

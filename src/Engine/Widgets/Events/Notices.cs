namespace Engine;

/// <summary>Lets a list of notices be used as one thing.</summary>
public static class Notices
{
    extension(List<Notice> notices)
    {
        /// <inheritdoc cref="Notice.Add"/>
        public void Add(Action action, bool once = false) => Notice.Add(notices, action, once);

        public void Remove(Action action) => Notice.Remove(notices, action);
    }
}

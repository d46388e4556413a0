using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>
    /// Calls a hook of one script after the other, and yields what each returns: a started coroutine, or one to run in place. A
    /// coroutine waits for all of them by yielding the runner.
    /// </summary>
    public sealed class ScriptRunner(
        BattleSceneScriptBase[]? scripts, Func<BattleSceneScriptBase, object?> applicator) : IEnumerator
    {
        private int index;

        public object? current { get; private set; }

        object? IEnumerator.Current => current;

        public bool MoveNext()
        {
            current = null;
            while (current is null && index < scripts?.Length)
                current = Call(scripts[index++]);
            return current is not null;
        }

        /// <summary>An exception in a script must not stop the battle.</summary>
        private object? Call(BattleSceneScriptBase script)
        {
            try
            {
                return applicator(script);
            }
            catch (Exception error)
            {
                Log.Exception(error, script);
                return null;
            }
        }

        void IEnumerator.Reset() => index = 0;

        /// <summary>For hooks without anything to wait for.</summary>
        public static void Run<T>(
            BattleSceneScriptBase[] scripts, Action<BattleSceneScriptBase, T> action, T argument)
        {
            foreach (var script in scripts)
                if (script != null)
                    action(script, argument);
        }
    }

    private ScriptRunner RunScripts(Func<BattleSceneScriptBase, object?> hook) => new(scripts, hook);
}

using System.Text;

namespace Client.Tests;

/// <summary>
/// Menus with scripts that a test writes, without the rest of the client. What scripts tell with <c>tell(...)</c> is read by
/// <see cref="Told"/>.
/// </summary>
public abstract class MenuTest : ClientTest
{
    private const string Beginning = """
        MenuList, told = {}, {}
        function tell(...)
          local words = {}
          for i = 1, select("#", ...) do words[i] = tostring((select(i, ...))) end
          told[#told + 1] = table.concat(words, " ")
        end

        """;

    private readonly Dictionary<string, string> files = [];
    private readonly StringBuilder script = new(Beginning);

    protected static ScriptState Scripts => ScriptHost.Scripts;

    protected static GUIMgr Menus => GUIMgr.Instance;

    /// <summary>Prepares a menu: a template with a panel, which scripts find by its name.</summary>
    /// <param name="module">The functions of its module.</param>
    /// <param name="parts">More components, as a template has them.</param>
    protected void Menu(string name, string module = "", string parts = "", string children = "")
    {
        files[$"prefabs/menus/{name}.json"] =
            $$"""{ "name": "{{name}}", "components": [{ "type": "Panel" }, { "type": "LuaBehaviour" }{{parts}}], "children": [{{children}}] }""";
        Script($"MenuList.{name} = \"menus/{name}\"\n{name} = {{ {module} }}");
    }

    /// <summary>Adds to what runs when the scripts begin.</summary>
    protected void Script(string text) => script.AppendLine(text);

    /// <summary>Starts the scripts, with the two roots below which menus open.</summary>
    protected GUIMgr Begin()
    {
        Content([("scripts/main.lua", script.ToString()), .. files.Select(static file => (file.Key, file.Value)), .. WidgetShaders]);
        UiRoot.Create("UI Root", Layers.Find("UI"), 10);
        UiRoot.Create("UI Top Root", Layers.Find("UI Top"), 20);
        var main = new SceneObject("Main");
        main.Add<AssetBundleManager>();
        GUIMgr menus = main.Add<GUIMgr>();
        main.Add<ScriptHost>().Begin();
        menus.InitMenuList();
        return menus;
    }

    /// <summary>What scripts have told since the last call, a line for each time.</summary>
    protected static string[] Told() => Scripts.Run("local all = told told = {} return table.concat(all, '\\n')")[0] is string { Length: > 0 } all ? all.Split('\n') : [];

    public override void Dispose()
    {
        base.Dispose();
        Scripts.Dispose();
        GC.SuppressFinalize(this);
    }
}

-- Short news that need no answer.

FloatText = {}

function FloatText.Show(text, color)
  if not GUIMgr.Instance:FindMenu("Global") then
    GUIMgr.Instance:CreateMenu("Global", true)
  end
  Global.AddNote(text, color)
end

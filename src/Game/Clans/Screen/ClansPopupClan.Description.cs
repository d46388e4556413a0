using System.Collections;

namespace Hexbanner;

// The description of the clan, which officers can edit.
public sealed partial class ClansPopupClan
{
    private void BeginEditInfo()
    {
        if (_locking)
            return;
        _locking = true;
        infoClan.interactable = true;
        infoClan.ActivateInputField();
    }

    private void OnEndEditInfoClan(string text)
    {
        if (!infoClan.interactable || _clan is null)
            return;
        infoClan.interactable = false;
        if (text == _clan.infoClan)
        {
            _locking = false;
            return;
        }
        PromptPopup.Create(Localization.GetMessage("ClansPopupClan.ChangeClanInfo")).onResult = answered =>
        {
            if (answered.result == PromptPopupResult.Yes)
                StartCoroutine(SaveInfo(_clan, text));
            else
                EndEditInfo();
        };
    }

    private IEnumerator SaveInfo(Clan clan, string text)
    {
        using var request = Remote.EditClan(clan.id, text);
        yield return ClanRequests.Wait(request, "ClansPopupClan.Saving");
        if (request.status == RemoteRequestStatus.OK)
            clan.infoClan = text;
        var outcome = request.status == RemoteRequestStatus.OK ? "ClansPopupClan.ClanInfoChanged" : request.error?.code switch
        {
            "invalid_input" => "AuthenticateEmailPopup.WrongData",
            "not_allowed" => "ClansPopupClan.NotAllowed",
            "not_found" => "ClansPopupClan.JoinClanToEdit",
            _ => "ClansPopupClan.EditorUnavailable",
        };
        var mayEdit = request.error?.code is not ("not_allowed" or "not_found");
        if (!mayEdit)
            Close();
        var notice = AlertPopup.Create(Localization.GetMessage(outcome));
        if (request.status == RemoteRequestStatus.OK || !mayEdit)
        {
            EndEditInfo();
            yield break;
        }
        // The player can go on with his text.
        yield return Utilities.WaitForPopup(notice);
        infoClan.interactable = true;
        infoClan.ActivateInputField();
        // Moves the caret to its end. Otherwise the text would be selected, and the next letter would replace it.
        infoClan.text = text;
    }

    /// <summary>Resets the field to the description that the server has.</summary>
    private void EndEditInfo()
    {
        infoClan.text = shownClan.infoClan;
        _locking = false;
    }
}

/*
 * Opens the screen of episodes when its button is pressed, and keeps the portrait in step with the
 * current episode. The two handlers share no state.
 */
#include "EpisodesButton.h"

#include "EpisodeTextures.h"
#include "foundation/flows/flow.h"
#include "foundation/records/members.h"
#include "story/episodes/IEpisodesFlowFactory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"

void EpisodesButtonController::InitializeComponent(EpisodesButton& button) {
    clicked_[&button] = button.Clicked.Connect([this] { OpenEpisodes(); });
}

void EpisodesButtonController::OpenEpisodes() const {
    const Episode* const next = progressionModel_.GetProgression()->TryGetNextPlayableEpisode();
    // If no episode is playable next, the screen still opens, without asking for one.
    flowStack_.Push(episodesFlowFactory_.CreateEpisodesFlow(next ? next->id : ""));
}

void CurrentEpisodeCharacterIcon::Members(MemberList& m) { m("icon", icon_); }

void CurrentEpisodeCharacterIconHandler::InitializeComponent(CurrentEpisodeCharacterIcon& icon) {
    // Needed because the event tells only of later changes.
    Show(icon);
    episodeChanged_[&icon] =
        episodeModel_.CurrentEpisodeChanged.Connect([this, &icon] { Show(icon); });
}

void CurrentEpisodeCharacterIconHandler::Show(const CurrentEpisodeCharacterIcon& icon) const {
    const std::string& id = episodeModel_.GetCurrentEpisodeId();
    // Without a current episode, the icon keeps the picture it has.
    if (!id.empty()) icon.Icon().SetTextureId(EpisodeTextureDatabase::GetTabButtonTexture(id));
}

/*
 * Binds the fields of the view and its tabs to names, and carries out the changes of look that
 * EpisodesFlow asks for. It keeps no record of which tab is chosen; the flow tells each tab.
 */
#include "EpisodesView.h"

#include "EpisodeTextures.h"
#include "engine/canvas/scroll_view.h"
#include "foundation/records/members.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/canvas/ViewStackWidget.h"
#include "ui/views/widgets/layout/ScrollRectFocusHelper.h"

void EpisodesView::Members(MemberList& m) {
    m("itemHolder", itemHolder_);
    m("tabButtonPrefab", tabButtonPrefab);
    m("tabButtonPrefabDefault", tabButtonPrefabDefault);
    m("episodeInfoViewPrefab", episodeInfoViewPrefab);
    m("episodeInfoViewPrefabDefault", episodeInfoViewPrefabDefault);
    m("viewStackWidget", viewStackWidget_);
    m("scrollRect", scrollRect_);
}

void EpisodesView::FocusEpisodeButton(const Node& button) {
    ScrollRectFocusHelper::FocusOnItem(*scrollRect_, button);
}

void EpisodeTabButton::Members(MemberList& m) {
    m("icons", icons_);
    m("deselectedPivot", deselectedPivot_);
    m("selectedPivot", selectedPivot_);
}

void EpisodeTabButton::SetSelected(bool selected) {
    // Exactly one of the two nodes is active after each call.
    selectedPivot_->SetActive(selected);
    deselectedPivot_->SetActive(!selected);
}

void EpisodeTabButton::ShowEpisode(const std::string& episodeId) {
    // EpisodesFlow skips this for the tab without an episode, which keeps the pictures of its
    // template.
    for (const Ref<TextureWidget>& icon : icons_)
        icon->SetTextureId(EpisodeTextureDatabase::GetTabButtonTexture(episodeId));
}

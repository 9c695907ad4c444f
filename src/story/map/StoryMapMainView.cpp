/*
 * Drives the parts of the map's screen: the menu of areas, the line-up of characters, and the view
 * that holds both together with the map itself. The menu keeps its own lists, in which one index
 * stands for one option of the drop-down. When the player picks an area, the menu calls upwards by
 * name, and the view turns that into an event with the selected value. The line-up places cards
 * around a centre and destroys them when it is hidden.
 */
#include "StoryMapMainView.h"

#include "engine/canvas/drop_down.h"
#include "engine/canvas/groups.h"
#include "foundation/records/members.h"
#include "story/episodes/view/EpisodeInfoWidget.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/languages/L.h"

#include <ranges>

static void DestroyAllChildren(const Node& node) {
    // Goes backwards, so that a child leaving the list wouldn't shift those still to come.
    for (Node* const child : node.Children() | std::views::reverse) child->Destroy();
}

// ---------------------------------------------------------------- the menu
void StoryMapMenu::Members(MemberList& m) {
    m("mapMenuDropdown", mapMenuDropdown_);
    m("list", list_, "The list with the options of the drop-down");
    m("notificationBubble", notificationBubble_);
}

void StoryMapMenu::SetupDropdownOptions(const std::string& currentMapId,
                                        const std::vector<StoryMapArea>& mapAreas) {
    changed_ = {};  // disconnects, because only the player's choices matter
    mapIds_.clear();
    lockedOptions_.clear();
    newOptions_.clear();
    // Stays 0, the first option, if the current map isn't among the areas.
    selected_ = 0;
    std::vector<std::string> options;
    bool isAnyNew = false;
    for (const StoryMapArea& area : mapAreas) {
        const std::string& name = area.MapAreaInfo->areaName;
        // The size before the push is the index of this area: with two names stored, the third
        // area gets 2. The lists are filled together and must stay equally long.
        if (name == currentMapId) selected_ = int(mapIds_.size());
        mapIds_.push_back(name);
        options.push_back(L::Get(name));
        lockedOptions_.push_back(area.IsLocked);
        // The map being shown doesn't count as new, so it doesn't light the bubble either.
        newOptions_.push_back(area.IsNew && name != currentMapId);
        isAnyNew |= newOptions_.back();
    }
    mapMenuDropdown_->SetOptions(std::move(options));
    mapMenuDropdown_->Choose(selected_);
    mapMenuDropdown_->SetEnabled(mapIds_.size() > 1);
    notificationBubble_->SetActive(isAnyNew);
    // Connected only after the option is set above, so filling the menu doesn't look like a choice
    // by the player.
    changed_ = mapMenuDropdown_->Changed.Connect([this](int option) { Choose(option); });
}

void StoryMapMenu::Choose(int option) {
    // Also ends the round trip if putting the drop-down back, below, reports a change again.
    if (option == selected_) return;
    // With option 0 selected, picking a locked option 2 sets the drop-down back to 0, and nobody
    // is told.
    if (lockedOptions_[std::size_t(option)]) return mapMenuDropdown_->Choose(selected_);
    // Must come before the call, because the view asks the menu for its selected value while
    // handling it.
    selected_ = option;
    Owner().CallUpwards("InvokeLocationChangeButtonPressed");
}

void StoryMapMenu::OnUpdate() {
    // The rows are styled anew in each update while the list is open, and left alone while it is
    // closed.
    if (!list_->Active()) return;
    std::size_t option = 0;
    for (Node* const row : list_->Children()) {
        // Rows are matched to options by position. Any rows beyond the options are left as they
        // are, which also keeps the index in range.
        if (option == mapIds_.size()) return;
        // The selected row is never dimmed. If its area is locked and not new, it shows the lock
        // at full strength.
        const bool isLocked = lockedOptions_[option] && int(option) != selected_;
        if (auto* const group = row->Find<CanvasGroup>()) group->alpha = isLocked ? 0.6f : 1;
        if (Node* const lock = row->FindNode("Locked"))
            lock->SetActive(lockedOptions_[option] && !newOptions_[option]);
        if (Node* const bubble = row->FindNode("New")) bubble->SetActive(newOptions_[option]);
        ++option;
    }
}

// ---------------------------------------------------------------- the line-up
void StoryMapLineupCharacter::Members(MemberList& m) {
    m("textureWidget", textureWidget_);
    m("silhouette", silhouette_);
    m("silhouetteMask", silhouetteMask_);
    m("particlesContainer", particlesContainer_);
}

void StoryMapLineupCharacter::ShowTexture(const std::string& textureId) {
    textureWidget_->SetTextureId(textureId);
    // The same texture as the picture, so that the outline fits it.
    silhouette_->SetTextureId(textureId);
}

void StoryMapLineupCharacter::SetIsHighlighted(bool isHighlighted) {
    particlesContainer_->SetActive(isHighlighted);
    silhouetteMask_->SetActive(!isHighlighted);
}

void StoryMapLineup::Members(MemberList& m) {
    m("charactersContainer", charactersContainer_);
    m("characterOffset", characterOffset_);
}

void StoryMapLineup::Show(bool show) {
    Owner().SetActive(show);
    // Hiding destroys the cards, so pointers to them must not be used afterwards.
    if (!show) ClearContainer();
}

void StoryMapLineup::SetCharacters(const std::vector<StoryMapLineupCharacter*>& characters) {
    // Puts the first character in the middle and the others alternately left and right. Five cards
    // get, from first to last, 0, -1, 1, -2 and 2 times the offset. The loop runs from the
    // outermost card inwards, and a step is used up after its left card.
    int steps = int(characters.size()) / 2;
    for (int i = int(characters.size()) - 1; i >= 0; --i) {
        Node& card = characters[std::size_t(i)]->Owner();
        if (card.Parent() != &*charactersContainer_) card.SetParent(*charactersContainer_);
        const bool isOdd = i % 2;
        card.position = {characterOffset_ * float(isOdd ? -steps : steps), 0, 0};
        if (isOdd) --steps;
    }
    // An even number has one card too many on the left: four cards stand at -2, -1, 0 and 1. Half
    // an offset centres them at -1.5 to 1.5. The shift is added to the position, so ClearContainer
    // must reset it before the next line-up.
    if (characters.size() % 2 == 0) charactersContainer_->position.x += characterOffset_ * 0.5f;
}

void StoryMapLineup::ClearContainer() {
    DestroyAllChildren(*charactersContainer_);
    charactersContainer_->position = {};
}

// ---------------------------------------------------------------- the view
void StoryMapMainView::Members(MemberList& m) {
    m("mapViewContent", mapViewContent_);
    m("episodeInfoWidget", episodeInfoWidget_);
    m("mapMenu", mapMenu_);
    m("overlay", overlay_);
    m("lineup", lineup_);
}

void StoryMapMainView::Actions(ActionList& a) {
    a("InvokeBackButtonPressed", [this] { BackButtonPressed.Raise(); });
    a("InvokeLineupButtonPressed", [this] { LineupButtonPressed.Raise(); });
    // A string of its own, because a listener may set up the menu again, which clears the menu's
    // ids.
    a("InvokeLocationChangeButtonPressed",
      [this] { LocationChangeButtonPressed.Raise(std::string(mapMenu_->GetSelectedItemValue())); });
}

void StoryMapMainView::ShowEpisodeInfoWidget(bool show) {
    overlay_->SetActive(show);
    episodeInfoWidget_->Owner().SetActive(show);
}

void StoryMapMainView::ClearMapViewContent() {
    // Hides the line-up and destroys its cards as well, so that none remain from the old area.
    ShowLineupView(false);
    DestroyAllChildren(*mapViewContent_);
}

// The full-screen map, with the card of an episode and the line-up of an area's people.
#pragma once
#include "StoryMapAreaModel.h"
#include "ui/views/stack/GenericView.h"

class DropDown;
class EpisodeInfoWidget;
class TextureWidget;

// Lists all areas. Locked ones are visible, but can't be chosen.
class StoryMapMenu : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;  // dims locked areas while the list is open

    void SetupDropdownOptions(const std::string& currentMapId,
                              const std::vector<StoryMapArea>& mapAreas);
    const std::string& GetSelectedItemValue() const { return mapIds_[std::size_t(selected_)]; }

private:
    void Choose(int option);

    Ref<DropDown> mapMenuDropdown_;
    Ref<Node> list_, notificationBubble_;
    std::vector<std::string> mapIds_;
    std::vector<bool> lockedOptions_, newOptions_;
    int selected_ = 0;
    Connection changed_;
};

class StoryMapLineupCharacter : public Component {
public:
    static constexpr const char* path = "StoryMap/StoryMapLineupCharacter";
    void Members(MemberList& m) override;
    void ShowTexture(const std::string& textureId);
    void SetIsHighlighted(bool isHighlighted);  // otherwise only the silhouette is visible

private:
    Ref<TextureWidget> textureWidget_, silhouette_;
    Ref<Node> silhouetteMask_, particlesContainer_;
};

class StoryMapLineup : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeBackButtonPressed", [this] { BackButtonPressed.Raise(); });
    }
    Event<> BackButtonPressed;

    void Show(bool show);
    // Puts the first one in the middle, and the others alternately on either side of it.
    void SetCharacters(const std::vector<StoryMapLineupCharacter*>& characters);
    void ClearContainer();
    Node& CharactersContainer() const { return *charactersContainer_; }

private:
    Ref<Node> charactersContainer_;
    float characterOffset_ = 0;
};

class StoryMapMainView : public GenericView {
public:
    static constexpr const char* path = "StoryMap/StoryMapMainView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    Node& MapViewContent() const { return *mapViewContent_; }
    EpisodeInfoWidget& InfoWidget() const { return *episodeInfoWidget_; }
    StoryMapLineup& Lineup() const { return *lineup_; }

    void UpdateMapMenu(const std::string& currentMapId, const std::vector<StoryMapArea>& mapAreas) {
        mapMenu_->SetupDropdownOptions(currentMapId, mapAreas);
    }
    void ShowEpisodeInfoWidget(bool show);
    void ShowLineupView(bool show) { lineup_->Show(show); }
    void ClearMapViewContent();

    Event<> BackButtonPressed, LineupButtonPressed;
    Event<const std::string& /*areaName*/> LocationChangeButtonPressed;

private:
    Ref<Node> mapViewContent_;
    Ref<EpisodeInfoWidget> episodeInfoWidget_;
    Ref<StoryMapMenu> mapMenu_;
    Ref<Node> overlay_;
    Ref<StoryMapLineup> lineup_;
};

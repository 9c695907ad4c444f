// An episode on the map.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "story/rendering/textures/TextureWidget.h"

class DesaturatedImage;

// Remembers no state besides EpisodeId: the setters act directly on the child nodes, so what the
// pin shows can't be read back from it.
class StoryMapPin : public Component {
public:
    static constexpr const char* path = "StoryMap/StoryMapPin";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        // Passes a copy, so the id stays valid for the handlers even if one of them changes or
        // destroys this pin.
        a("InvokeButtonPressed", [this] { ButtonPressed.Raise(std::string(EpisodeId)); });
    }

    // Must be set before the button can be pressed, or the event carries an empty id.
    std::string EpisodeId;
    Event<const std::string& /*episodeId*/> ButtonPressed;

    TextureWidget& IconWidget() const { return *iconWidget_; }
    void SetSelected(bool selected);
    void SetCompleted(bool completed) { completedIcon_->SetActive(completed); }
    void SetLocked(bool locked, bool masked);  // masked: only its silhouette is visible
    void SetHasAction(bool hasAction) { notificationBubble_->SetActive(hasAction); }
    void SetButtonEnabled(bool buttonEnabled) { button_->SetActive(buttonEnabled); }

private:
    Ref<TextureWidget> iconWidget_;
    Ref<DesaturatedImage> iconImage_;
    Ref<Node> selectedFrame_, unselectedFrame_, selectedIcon_, completedIcon_, lockedIcon_;
    // Applied to all three axes of rootTransform_.
    float selectedScale_ = 1.2f;
    Ref<Node> rootTransform_;
    float desaturationLevel_ = 0.85f;
    Ref<Node> silhouetteMask_, notificationBubble_, button_;
};

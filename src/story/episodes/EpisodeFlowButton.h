// A button that leads to one of the episode's screens, such as the salon.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

struct ISimpleTooltipWidget;

struct IEpisodeFlowButton {
    virtual ~IEpisodeFlowButton() = default;
    Event<> Clicked;
    std::string FlowId;

    virtual Node& Root() = 0;
    virtual void SetUnlocked(bool isUnlocked) = 0;
};

// For an IEpisodeFlowFactory whose screen has a button.
struct IEpisodeFlowButtonFactory {
    virtual ~IEpisodeFlowButtonFactory() = default;
    virtual IEpisodeFlowButton* TryCreateButton(Node& parent) = 0;
    virtual int ButtonPriority() const = 0;  // the lowest one comes first
};

// While the button is locked, a tap only shows the tooltip.
class EpisodeFlowButton final : public Component, public IEpisodeFlowButton {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeClicked"

    Node& Root() override { return Owner(); }
    void SetUnlocked(bool isUnlocked) override;

private:
    void InvokeClicked();

    Ref<Node> lockedState_, unlockedState_;
    Ref<ISimpleTooltipWidget> tooltip_;  // may be null
    bool isUnlocked_ = false;
};

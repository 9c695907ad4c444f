// Components that show super magic on any screen: how many levels are won, whether the player has
// the magic, and a button that explains it.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"
#include "liveops/supermagic/ISuperMagic.h"

#include <vector>

class Text;
class WidgetProgressBar;

class SuperMagicWidget : public ComponentLifecycleBroadcaster {
public:
    void Inject(ISuperMagic& superMagic);

protected:
    virtual void Refresh() = 0;
    virtual bool ShouldUpdateAutomatically() const { return true; }
    const ISuperMagic* superMagic_ = nullptr;

private:
    std::vector<Connection> changed_;
};

// Shows "4 of 10", or the level at which the feature opens.
class SuperMagicProgressTextWidget : public SuperMagicWidget {
public:
    void Members(MemberList& m) override;

private:
    void Refresh() override;
    bool ShouldUpdateAutomatically() const override { return updateAutomatically_; }

    std::string originalTextKey_ = "{0} of {1}";
    Ref<Text> progressLabel_;
    bool inverseCount_ = false, updateAutomatically_ = true;
};

class SuperMagicProgressBarWidget : public SuperMagicWidget {
public:
    void Members(MemberList& m) override;

private:
    void Refresh() override;

    Ref<WidgetProgressBar> progressBar_;
};

class SuperMagicGameObjectActivatorWidget : public SuperMagicWidget {
public:
    void Members(MemberList& m) override;

private:
    void Refresh() override;

    Ref<Node> activateWhenMagicAvailable_, activateWhenMagicUnavailable_;  // either may be null
};

struct SuperMagicInfoButtonWidget : ComponentLifecycleBroadcaster {
    void Actions(ActionList& a) override {
        a("InvokePressed", [this] { Pressed.Raise(); });
    }
    Event<> Pressed;
};

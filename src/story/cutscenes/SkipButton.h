// The button that skips a scene. It's shown while there's something to skip, and scenes can hide
// it. If there are several, only the newest one is shown.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "story/actions/ActionLogic.h"

class Cutscene;
struct ICutsceneEvents;
struct ISkipController;

// Knows nothing about skipping: it passes the click on as an event, and SkipButtonHandler decides
// what it means. SetVisible switches the pivot and not the owner, because the handler switches the
// owner for another reason, and the two would otherwise overwrite each other.
class SkipButton : public Component {
public:
    void Members(MemberList& m) override { m("buttonPivot", buttonPivot_); }
    void Actions(ActionList& a) override {
        a("RequestSkip", [this] { SkipClicked.Raise(); });
    }
    void SetVisible(bool buttonVisible) { buttonPivot_->SetActive(buttonVisible); }

    Event<> SkipClicked;

private:
    Ref<Node> buttonPivot_;  // its visible part
};

// Whether the scene shows the button. Each scene begins with the button shown.
struct ISkipButtonModel {
    virtual ~ISkipButtonModel() = default;
    virtual bool IsSkipButtonEnabled() const = 0;
    virtual void SetSkipButtonEnabled(bool enabled) = 0;
    Event<> IsSkipButtonEnabledChanged;  // raised by each call of SetSkipButtonEnabled
};

class SkipButtonModel final : public ISkipButtonModel {
public:
    bool IsSkipButtonEnabled() const override { return isSkipButtonEnabled_; }
    void SetSkipButtonEnabled(bool enabled) override {
        // Set before the event is raised, because the handler reads the flag again when it's
        // notified.
        isSkipButtonEnabled_ = enabled;
        IsSkipButtonEnabledChanged.Raise();
    }

private:
    // Stays false until the first scene is about to run, when SkipButtonHandler sets it to true.
    bool isSkipButtonEnabled_ = false;
};

// Keeps the list of existing buttons. A button is entered when it's initialized and taken out at
// its teardown, so the pointers in the list must not be used beyond that. The base class is
// private: from outside, the handler can only be created and destroyed.
class SkipButtonHandler final : ComponentLifecycleHandler<SkipButton> {
public:
    SkipButtonHandler(ISkipController& skipController, ISkipButtonModel& skipButtonModel,
                      ICutsceneEvents& cutsceneEvents);

private:
    // The button isn't owned. The connection lasts as long as the entry.
    struct Instance {
        SkipButton* button;
        Connection clicked;
    };

    void InitializeComponent(SkipButton& component) override;
    void TeardownComponent(SkipButton& component) override;
    // Has to look at all buttons, because one that comes or goes changes which is the newest.
    // UpdateVisuals depends on the flag alone, so it can treat each button by itself.
    void RefreshButtonStates();
    void UpdateVisuals(SkipButton& skipButton) const;
    void ComponentOnSkipClicked();

    ISkipController& skipController_;
    ISkipButtonModel& skipButtonModel_;
    std::vector<Instance> buttonInstances_;  // newest one last
    // Declared after the list, so these are destroyed before it, and their handlers can't run on a
    // list that is gone.
    const Connection skipEnabledChanged_, buttonEnabledChanged_, cutsceneWillRun_;
};

// ---------------------------------------------------------------- in scenes
struct SkipButtonConfig {
    // If false, the records below have no effect, and the button stays as it was.
    bool CutsceneToggleSkipButtonEnabled = true;
    void Members(MemberList& m) {
        m("CutsceneToggleSkipButtonEnabled", CutsceneToggleSkipButtonEnabled,
          "Whether cutscenes can disable/enable skip button");
    }
};

// Nothing here takes the change back when the scene ends. It lasts until another record changes it
// or the next scene is about to run, which shows the button again.
struct ToggleSkipButtonActionData : ActionData {
    // A record that doesn't say anything hides the button.
    bool SkipButtonEnabled = false;
    void Members(MemberList& m) override {
        ActionData::Members(m);
        // The name in the data differs from that of the member. Scenes that use it depend on this
        // one.
        m("enabled", SkipButtonEnabled);
    }
};

class ToggleSkipButtonActionLogic final : public ActionLogic<ToggleSkipButtonActionData> {
public:
    ToggleSkipButtonActionLogic(ISkipButtonModel& skipButtonModel,
                                const IConfigGetter<SkipButtonConfig>& configGetter)
        : skipButtonModel_(skipButtonModel), configGetter_(configGetter) {}
    Routine Run(const ToggleSkipButtonActionData& data, ActionRun& run) override;

private:
    ISkipButtonModel& skipButtonModel_;
    // Asked at each run of a record, not once at the start, so a config that arrives later still
    // counts.
    const IConfigGetter<SkipButtonConfig>& configGetter_;
};

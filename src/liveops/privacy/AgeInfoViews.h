// Default views for the terms and the player's age. This game asks with a screen of its own, so
// these are only shown in the gallery.
#pragma once
#include "AgeInfo.h"
#include "engine/canvas/pointer.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

class Text;
struct IApplicationLifeCycleEvents;

// Changes a number while it's held: once at first, then ten times a second, in ever larger steps.
class AgeInfoIncrementButton : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override { m("isNegative", isNegative_); }
    int HandledActions() const override { return PointerAction::Down | PointerAction::Up; }
    void OnPointer(const PointerEvent& event) override;
    void OnDisabled() override { Release(); }
    void Release();

    Event<int> OnValueIncrement;

private:
    Routine Repeat();
    void RaiseIncrement() { OnValueIncrement.Raise(isNegative_ ? -currentValue_ : currentValue_); }

    bool isNegative_ = false;
    float pressedTime_ = 0;  // since the step last grew
    int currentValue_ = 1;
    Fiber repeating_;
};

namespace AgeInfo {
class UserConsentView : public GenericView {
public:
    void Actions(ActionList& a) override;
    void Inject(const AgeInfoManager& manager, AgeInfoManager::IDataProvider& provider) {
        manager_ = &manager;
        provider_ = &provider;
    }
    Event<int> Confirmed;  // the age, or 0 if the view doesn't ask for it

protected:
    virtual void Confirm() { Confirmed.Raise(0); }
    const AgeInfoManager* manager_ = nullptr;
    AgeInfoManager::IDataProvider* provider_ = nullptr;
};

class AgeInfoView : public UserConsentView {
public:
    static constexpr int maxAge = 100;
    void Members(MemberList& m) override;
    void OnCreated() override;

private:
    void Confirm() override;
    void Change(int delta);

    Ref<Text> labelAge_;
    Ref<AgeInfoIncrementButton> buttonIncrement_, buttonDecrement_;
    int selectedAge_ = 0;
    Connection incremented_, decremented_;
};
}  // namespace AgeInfo

// The questions about terms and age as they are without a game around them. This game asks with a
// screen of its own; these can be seen in the gallery.
#pragma once
#include "AgeInfo.h"
#include "engine/canvas/pointer.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

class Text;
struct IApplicationLifeCycleEvents;

// Raises a number while it is held: one at the press, then ten a second, in ever larger steps.
class AgeInfoIncrementButton : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override { m("isNegative", isNegative_); }
    int Wants() const override { return PointerAction::Down | PointerAction::Up; }
    void OnPointer(const PointerEvent& event) override;
    void OnDisabled() override { Release(); }
    void Release();

    Event<int> OnValueIncrement;

private:
    Routine Repeat();
    void Report() { OnValueIncrement.Raise(isNegative_ ? -currentValue_ : currentValue_); }

    bool isNegative_ = false;
    float pressedTime_ = 0;  // since the step has grown last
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
    Event<int> Confirmed;  // the age, or 0 where nobody has asked for it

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
    Connection more_, less_;
};
}  // namespace AgeInfo

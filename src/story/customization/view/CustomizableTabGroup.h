// The tabs above a choice: one for each thing that can be customized on the same visit.
#pragma once
#include "CustomizableAttentionWidget.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/values/colour.h"
#include "story/customization/core/SharedCustomizable.h"

class CustomizableIcon;
class Graphic;

class CustomizableTabButton final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeClicked"

    Event<> Clicked;

    void SetSelected(bool isSelected);
    void SetLocked(bool isLocked);
    CustomizableIcon& Icon() const { return *icon_; }
    CustomizableAttentionWidget& AttentionWidget() const { return *attentionWidget_; }

private:
    Ref<CustomizableIcon> icon_;
    Ref<Node> selectedPivot_, deSelectedPivot_;
    Ref<CustomizableAttentionWidget> attentionWidget_;
    Colour lockedColor_, unlockedColor_;
    Ref<Graphic> deselectedIcon_;  // has one of these two colours
};

class CustomizableTabGroup final : public Component {
public:
    void Members(MemberList& m) override;

    Event<const SharedCustomizable&> CustomizableButtonClicked;

    // With showsWhatIsNew, tabs have marks for new things. Choices in scenes have no marks.
    void UpdateUI(const std::vector<SharedCustomizable>& customizables, bool showsWhatIsNew);
    void Clear();
    void SetSelected(const SharedCustomizable& customizable);
    void SetLocked(bool isLocked);

private:
    struct Tab {
        SharedCustomizable customizable;
        Ref<CustomizableTabButton> button;
        Connection clicked;
    };
    Ref<Node> buttonRoot_;
    std::vector<Tab> createdButtons_;
};

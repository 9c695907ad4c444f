// The backstage view: a button for each person, and a back button.
#pragma once
#include "BackStageUnlockModel.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/values/colour.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"
#include "ui/views/stack/GenericView.h"

class Graphic;
class Grid;
class Text;
struct ILocationCamera;
struct ISimpleTooltipWidget;

class BackStagePresenterButton final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "OnClick"

    void Init(std::string characterName, const BackStageLockStatus& status);
    void OnClick();
    Event<> OnPress;  // also raised if the person is locked

private:
    Ref<Text> label_, labelDisabled_, lockedReasonText_;
    Ref<ISimpleTooltipWidget> lockedToolTip_;
    Ref<Node> disabledOverlay_;
    BackStageLockStatus status_;
    std::string characterName_;
};

// Covers a person in the scene from head to foot. A tap presses the person's button.
class BackStagePersonArea final : public Component {
public:
    void Actions(ActionList& a) override;  // "OnClick"
    void OnUpdate() override;

    void Init(Node& person, ILocationCamera& camera, BackStagePresenterButton& button);

private:
    Ref<Node> feet_, head_;
    ILocationCamera* camera_ = nullptr;
    Ref<BackStagePresenterButton> button_;
};

class BackStageMainView final : public GenericView, public IViewAnimation {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeBackButtonPressed"
    void OnUpdate() override { ArrangeButtons(); }

    void AddPresenterButton(std::shared_ptr<Character> character, const BackStageLockStatus& status,
                            Node& person, ILocationCamera& camera);
    Event<> BackButtonPressed;
    Event<const std::shared_ptr<Character>&> CharacterSelected;

    // False while the player is dressing somebody, because the view is hidden then.
    bool AwaitsAnswer() const override { return Owner().ActiveSelf(); }

    Routine AnimateIn() override;
    Routine AnimateOut() override;

private:
    void ArrangeButtons() const;  // in one row if they fit, otherwise in rows of three
    void CacheColors();
    void SetGraphicsAlpha(float alpha) const;  // multiplies each graphic's own alpha

    TemplatePath presenterButton_, personArea_;
    Ref<Node> presenterButtonsRoot_, personAreas_;
    Ref<Grid> presenterButtonsGrid_;
    std::vector<Ref<Graphic>> hideWhenNotFocused_;
    std::vector<Colour> defaultColors_;  // of hideWhenNotFocused_, before they were faded
    std::vector<Connection> connections_;
};

// Shows why a person is locked, for callers that have no button with a tooltip.
class BackStageLockedCharacterView final : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "RequestClose"

    void Init(const Character& character, const BackStageLockStatus& status) const;
    Event<> OnClose;

private:
    Ref<Text> lockMessage_, title_;
};

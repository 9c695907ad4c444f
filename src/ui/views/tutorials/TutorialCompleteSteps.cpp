#include "TutorialCompleteSteps.h"

#include "IHiddenItemsView.h"
#include "ITutorialViewQuery.h"
#include "engine/canvas/button.h"
#include "foundation/fibers/fiber_helper.h"

// ---------------------------------------------------------------- a button
// "Safe/Way" matches that node and everything below it, but not "Safe/Ways" next to it.
static bool LeadsThrough(const Node& node, const std::string& path) {
    return ('/' + node.Path() + '/').contains('/' + path + '/');
}

// Turns the matching buttons back on, because the step has turned off all buttons of the view.
void TutorialCompleteStepOnElement::SetupElement(IView& stepView) {
    if (!FindElement(stepView)) return;
    for (Button* const button : stepView.Root().FindAllBelow<Button>()) {
        if (!LeadsThrough(button->Owner(), elementPath_)) continue;
        button->SetEnabled(true);
        uiButtons_.emplace_back(button);
        clicks_.push_back(button->Clicked.Connect([this] { buttonClicked_ = true; }));
    }
}

Routine TutorialCompleteStepOnElement::WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) {
    return uiButtons_.empty() ? viewQuery.WaitForAnyInput(true) : WaitForClick();
}

Routine TutorialCompleteStepOnElement::WaitForClick() {
    while (!buttonClicked_) co_yield NextStep;
}

Node* TutorialCompleteStepOnElement::NodeToPress() const {
    if (uiButtons_.empty()) return &Owner();
    const Ref<Button>& first = uiButtons_[0];
    return first && first->IsUsable() && !buttonClicked_ ? &first->Owner() : nullptr;
}

// ---------------------------------------------------------------- a hidden item
void TutorialCompleteStepOnHiddenItemFound::Members(MemberList& m) {
    m("element", elementPath_);
    m("hand", hand_);
}

void TutorialCompleteStepOnHiddenItemFound::SetupElement(IView& stepView) {
    // The first board in FindHiddenItemsCompositionDatabase.json must have an item of this size,
    // otherwise any press ends the step. The player needs a broom for each of its cells;
    // HiddenItemsFeatureCondition makes sure of that.
    constexpr int width = 1, height = 2;
    hiddenItemsView_ = dynamic_cast<IHiddenItemsView*>(&stepView);
    if (!FindElement(stepView) || !hiddenItemsView_) return;
    hiddenItemsView_->DisableButtons();
    obstacles_ = hiddenItemsView_->FindObstaclesWithHiddenItemOfSize(width, height);
    hand_->SetActive(!obstacles_.empty());
    MakeNextTappable();
}

void TutorialCompleteStepOnHiddenItemFound::MakeNextTappable() {
    if (buttonIndex_ == obstacles_.size()) return;
    IHiddenItemsObstacle& obstacle = *obstacles_[buttonIndex_];
    obstacle.SetTappable(true);
    Button& button = obstacle.GetButton();
    button.SetEnabled(true);
    click_ = button.Clicked.Connect([this] {
        ++buttonIndex_;
        MakeNextTappable();
    });
    hand_->SetWorldPosition(button.Owner().WorldPosition());
    hand_->position.z = 0;
}

Routine TutorialCompleteStepOnHiddenItemFound::WaitForCompleteStepCondition(
    ITutorialViewQuery& viewQuery) {
    return obstacles_.empty() ? viewQuery.WaitForAnyInput(true) : WaitForObstacles();
}

Routine TutorialCompleteStepOnHiddenItemFound::WaitForObstacles() {
    while (buttonIndex_ < obstacles_.size()) co_yield NextStep;
}

void TutorialCompleteStepOnHiddenItemFound::Teardown() {
    click_ = {};
    if (hiddenItemsView_) hiddenItemsView_->EnableButtons();
}

Node* TutorialCompleteStepOnHiddenItemFound::NodeToPress() const {
    if (obstacles_.empty()) return &Owner();
    if (buttonIndex_ == obstacles_.size()) return nullptr;
    return &obstacles_[buttonIndex_]->GetButton().Owner();
}

// ---------------------------------------------------------------- time
void TutorialCompleteStepWaitForElement::Members(MemberList& m) {
    m("element", elementPath_);
    m("delay", delay_);
}

Routine TutorialCompleteStepWaitForElement::WaitForCompleteStepCondition(ITutorialViewQuery&) {
    return WaitForElement();
}

Routine TutorialCompleteStepWaitForElement::WaitForElement() {
    while (!IsElementReady()) co_yield NextStep;
    co_yield FiberHelper::Wait(delay_);
}

Routine TutorialCompleteStepOnTimeout::WaitForCompleteStepCondition(ITutorialViewQuery&) {
    return FiberHelper::Wait(Extension() ? Extension()->GetWaitTime() : waitTime_);
}

Routine TutorialCompleteStepOnAnyPress::WaitForCompleteStepCondition(
    ITutorialViewQuery& viewQuery) {
    return viewQuery.WaitForAnyInput(shouldIgnoreInput_);
}

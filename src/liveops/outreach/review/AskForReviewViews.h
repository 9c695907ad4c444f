// The screens that ask for a review.
#pragma once
#include "foundation/events/event.h"
#include "mainflow/forms/GenericInputFieldsForm.h"
#include "ui/views/stack/GenericView.h"

class GenericInputField;

class AskForReviewView : public GenericView {
public:
    static constexpr auto path = "AskForReview/AskForReviewView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Refresh(bool dontAskAgain) const { dontAskAgainPivot_->SetActive(dontAskAgain); }
    Event<> FiveStarsClicked, OneToFourStarsClicked, DontShowAgainClicked, CloseClicked;

private:
    Ref<Node> dontAskAgainPivot_;  // the tick
};

struct AskForReviewAskForFeedbackView : GenericView {
    static constexpr auto path = "AskForReview/AskForReviewAskForFeedbackView";
    void Actions(ActionList& a) override;
    Event<> NotNowClicked, TellUsClicked;
};

class AskForReviewFeedbackView : public GenericView {
public:
    static constexpr auto path = "AskForReview/AskForReviewFeedbackView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Select() const;  // lets the player type at once
    GenericInputFieldsForm& InputFieldsForm() const { return *inputFieldsForm_; }
    InputField& Field() const { return inputField_->GetInputField(); }
    std::string Text() const;
    Event<> SendClicked, CloseClicked;

private:
    Ref<GenericInputFieldsForm> inputFieldsForm_;
    Ref<GenericInputField> inputField_;
};

struct AskForReviewThankYouView : GenericView {
    static constexpr auto path = "AskForReview/AskForReviewThankYouView";
    void Actions(ActionList& a) override;
    Event<> OkClicked;
};

struct AskForReviewRewardView : GenericView {
    static constexpr auto path = "AskForReview/AskForReviewRewardView";
    void Actions(ActionList& a) override;
    Event<> ClaimClicked;
};

#include "AskForReviewViews.h"

#include "mainflow/forms/GenericInputFieldsForm.h"

void AskForReviewView::Members(MemberList& m) { m("dontAskAgainPivot", dontAskAgainPivot_); }

void AskForReviewView::Actions(ActionList& a) {
    a("InvokeFiveStarsClicked", [this] { FiveStarsClicked.Raise(); });
    a("InvokeOneToFourStarsClicked", [this] { OneToFourStarsClicked.Raise(); });
    a("InvokeDontShowAgain", [this] { DontShowAgainClicked.Raise(); });
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
}

void AskForReviewAskForFeedbackView::Actions(ActionList& a) {
    a("InvokeNotNowClicked", [this] { NotNowClicked.Raise(); });
    a("InvokeTellUsClicked", [this] { TellUsClicked.Raise(); });
}

void AskForReviewFeedbackView::Members(MemberList& m) {
    m("inputFieldsForm", inputFieldsForm_);
    m("inputField", inputField_);
}

void AskForReviewFeedbackView::Actions(ActionList& a) {
    a("InvokeSendClicked", [this] { SendClicked.Raise(); });
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
}

void AskForReviewFeedbackView::Select() const { inputField_->OnSelected(); }
std::string AskForReviewFeedbackView::Text() const { return inputField_->Text(); }

void AskForReviewThankYouView::Actions(ActionList& a) {
    a("InvokeOkClicked", [this] { OkClicked.Raise(); });
}

void AskForReviewRewardView::Actions(ActionList& a) {
    a("InvokeClaimClicked", [this] { ClaimClicked.Raise(); });
}

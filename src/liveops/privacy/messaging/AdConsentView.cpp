#include "AdConsentView.h"

#include "engine/canvas/button.h"

#include <algorithm>

void AdConsentView::Members(MemberList& m) {
    m("question", question_, "Visible at first");
    m("purposes", purposes_, "Visible after that: a switch for each purpose, in their order");
    m("more", moreButton_);
    m("keep", keepButton_, "Replaces \"more\"");
}

void AdConsentView::Actions(ActionList& a) {
    a("AnswerYes", [this] { Answered.Raise(PurposesConsent::AcceptAll()); });
    a("AnswerNo", [this] { Answered.Raise(PurposesConsent::DenyAll()); });
    a("KeepChosen", [this] { Answered.Raise(ReadChoices()); });
    a("ShowMore", [this] { ShowMore(); });
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
}

void AdConsentView::ShowMore() const {
    question_->SetActive(false);
    purposes_->SetActive(true);
    moreButton_->SetActive(false);
    keepButton_->SetActive(true);
}

void AdConsentView::SetChosen(const PurposesConsent& chosen) const {
    const auto switches = purposes_->FindAllBelow<Toggle>(Search::All);
    for (std::size_t i = 0; i < std::min(switches.size(), PurposesConsent::count); ++i)
        switches[i]->Set(chosen.Purposes[i] == ConsentStatus::GRANTED);
}

PurposesConsent AdConsentView::ReadChoices() const {
    PurposesConsent chosen = PurposesConsent::DenyAll();
    const auto switches = purposes_->FindAllBelow<Toggle>(Search::All);
    for (std::size_t i = 0; i < std::min(switches.size(), PurposesConsent::count); ++i)
        if (switches[i]->Get()) chosen.Purposes[i] = ConsentStatus::GRANTED;
    return chosen;
}

// Asks whether ads may be personalised. "No" is as easy to press as "yes", and players who want to
// know more can choose purpose by purpose.
#pragma once
#include "UserConsent.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class AdConsentView : public GenericView {
public:
    static constexpr auto path = "AdConsent/AdConsentView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void SetChosen(const PurposesConsent& chosen) const;
    Event<const PurposesConsent&> Answered;
    Event<> CloseClicked;

private:
    PurposesConsent ReadChoices() const;
    void ShowMore() const;

    Ref<Node> question_, purposes_, moreButton_, keepButton_;
};

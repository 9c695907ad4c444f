// The views that players see when they pause a level, and when they're about to give it up.
#pragma once
#include "ConsequencePanels.h"
#include "ConsequencesContainer.h"
#include "engine/motion/figure.h"
#include "foundation/events/event.h"
#include "level/session/IConsequence.h"
#include "liveops/ads/rewarded/view/IRewardedAdsView.h"
#include "ui/views/stack/GenericView.h"

class PauseLevelView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    // These two only start an animation. They don't wait for its end.
    Routine AnimateIn() { return Play(animateInAnimName_); }
    Routine AnimateOut() { return Play(animateOutAnimName_); }

    Event<> AbandonClicked, UnpauseClicked;

private:
    Routine Play(const std::string& animation) const;

    Ref<Figure> skelda_;  // may be null
    std::string animateInAnimName_, animateOutAnimName_;
};

class AbandonLevelView : public GenericView, public IConsequenceView, public IRewardedAdsView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void ShowMissingPieces() override { panels_.SetPivotsState(true); }
    void ShowConsequencePanel() override { panels_.SetPivotsState(false); }
    void AddConsequence(std::unique_ptr<Node> consequence) override {
        consequences_->AddConsequence(std::move(consequence));
    }

    // Players who give up are offered no video.
    std::string SupportsAdsWidgetContext() const override { return ""; }
    void PositionAdsWidget(IRewardedAdsWidget&) override {}

    Event<> AbandonClicked, KeepPlayingClicked;

private:
    Ref<ConsequencesContainer> consequences_;
    ConsequencePanels panels_;
};

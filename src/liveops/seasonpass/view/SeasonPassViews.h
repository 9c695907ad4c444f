// The simple screens of a season: the intro, the info, the end and the reminder.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "liveops/seasonpass/ISeasonPassRewards.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/widgets/InfoViewShowAnimation.h"

class SeasonPassDismissableView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("InvokeDismiss", [this] { Dismiss.Raise(); });
    }
    Event<> Dismiss;
};

class SeasonPassIntroView : public SeasonPassDismissableView {
public:
    void Actions(ActionList& a) override {
        SeasonPassDismissableView::Actions(a);
        a("InvokeOpenSeasonPass", [this] { OpenSeasonPass.Raise(); });
    }
    Event<> OpenSeasonPass;
};

class SeasonPassEndView : public SeasonPassDismissableView {};

class SeasonPassInfoView : public SeasonPassDismissableView {
public:
    void Members(MemberList& m) override { m("showAnimation", infoViewShowAnimation_); }
    void UpdateVisuals() const { infoViewShowAnimation_->AnimateInfoView(); }

private:
    Ref<InfoViewShowAnimation> infoViewShowAnimation_;
};

// Shows the rewards that the pass would give right now.
class SeasonPassReminderView : public SeasonPassDismissableView {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const std::vector<SeasonPassRewardState>& unlockableRewards) const;

private:
    TemplatePath rewardCard_;
    Ref<Node> gridLayout_;
};

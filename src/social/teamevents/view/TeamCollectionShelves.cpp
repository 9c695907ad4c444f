#include "TeamCollectionShelves.h"

#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "rewards/core/RewardPackageWidget.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"
#include "ui/views/widgets/texts/FloatAwayText.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- the chest
void TeamCollectionMilestoneChest::Members(MemberList& m) {
    m("package", package_);
    m("rewards", rewards_, "In the tooltip");
    m("tooltip", tooltip_, "Shows the contents while the chest can't be opened");
    m("canClaim", canClaimPivot_);
    m("hasClaimed", hasClaimedPivot_);
    m("lock", lock_);
    m("pivot", pivot_, "Where the contents start to fly");
    m("clips", clips_,
      "Plays \"Unlock\" when the shelf is full, and \"Claim\" when the chest is opened");
    m("message", message_);
    m("noContribution", noContributionText_, Mark::SourceText);
}

void TeamCollectionMilestoneChest::Actions(ActionList& a) {
    a("InvokeClaim", [this] { InvokeClaim(); });
}

// The lock stays until the player has seen the shelf become full.
void TeamCollectionMilestoneChest::Show(const TeamCollectionMilestoneData& data) {
    data_ = data;
    package_->SetPackage(data.Rewards);
    rewards_->InstantiateRewards(data.Rewards->gameItemsPackage);
    package_->SetClaimed(data.HasClaimed);
    canClaimPivot_->SetActive(data.CanClaim && !data.HasClaimed);
    hasClaimedPivot_->SetActive(data.HasClaimed);
    const bool hasSeenFull = data.LastSeenProgress >= data.RequiredPoints;
    lock_->SetActive(!hasSeenFull || (!data.HasClaimed && !data.CanClaim));
}

// The player may have opened the chest already.
void TeamCollectionMilestoneChest::UnlockReward() {
    TeamCollectionMilestoneData now = *data_;
    now.LastSeenProgress = now.RequiredPoints;
    Show(now);
    if (!now.HasClaimed) clips_->Play("Unlock");
}

void TeamCollectionMilestoneChest::ShowClaimed() {
    if (data_->HasClaimed) return;
    TeamCollectionMilestoneData now = *data_;
    now.LastSeenProgress = now.RequiredPoints;
    now.HasClaimed = true;
    Show(now);
    clips_->Play("Claim");
}

void TeamCollectionMilestoneChest::InvokeClaim() {
    if (!data_) return;
    if (!data_->HasContributed) return message_->ShowMessage(noContributionText_);
    if (!data_->CanClaim) tooltip_->Show();
    ClaimMilestone.Raise(data_->Id);
}

// ---------------------------------------------------------------- one shelf
void TeamCollectionShelf::Members(MemberList& m) {
    m("chest", chest_);
    m("books", books_, "Its children fill the shelf; each has a clip \"FlyInto\"");
    m("counter", counter_);
    m("completed", completed_, "Replaces the counter when the shelf is full");
    m("locked", emptyCover_,
      "Covers the shelf until the first book arrives, then plays \"Vanish\"");
    m("startDelay", startDelay_, "Seconds between the first two books; the next ones come faster");
    m("deltaDelay", deltaDelay_);
    m("endDelay", endDelay_);
    m("afterUnlocking", delayAfterUnlocking_);
    m("steps", steps_, AtLeast(1, "Steps in which the counter runs up"));
    m("stepTime", stepTime_);
}

static int CountBooks(int progress, int all, int books) {
    return all > 0 ? std::clamp(int(float(progress) / float(all) * float(books)), 0, books) : books;
}

void TeamCollectionShelf::ShowBooks(int count) const {
    int place = 0;
    for (Node* const book : books_->Children()) book->SetActive(place++ < count);
}

void TeamCollectionShelf::ShowCount(int progress, const TeamCollectionMilestoneData& data) const {
    counter_->Set(Format("{0}/{1}", progress, data.RequiredPoints));
}

void TeamCollectionShelf::ShowWhetherFull(bool isFull) const {
    counter_->Owner().SetActive(!isFull || !completed_);
    if (completed_) completed_->SetActive(isFull);
}

void TeamCollectionShelf::ShowLastSeen(const TeamCollectionMilestoneData& data) const {
    const int books = int(books_->Children().size());
    ShowBooks(CountBooks(data.LastSeenProgress, data.RequiredPoints, books));
    ShowCount(data.LastSeenProgress, data);
    ShowWhetherFull(data.LastSeenProgress >= data.RequiredPoints);
    emptyCover_->Owner().SetActive(data.LastSeenProgress == 0);
    chest_->Show(data);
}

Routine TeamCollectionShelf::Animate(TeamCollectionMilestoneData data) const {
    if (data.CurrentProgress <= data.LastSeenProgress) return {};
    if (data.LastSeenProgress == 0) emptyCover_->Play("Vanish");
    return FiberHelper::RunParallel({Fill(*this, data), Count(*this, data)});
}

Routine TeamCollectionShelf::Fill(Self self, TeamCollectionMilestoneData data) {
    const std::vector<Node*> books = self->books_->Children();
    const int all = int(books.size()),
              to = CountBooks(data.CurrentProgress, data.RequiredPoints, all);
    float delay = self->startDelay_;
    for (int i = CountBooks(data.LastSeenProgress, data.RequiredPoints, all); i < to; ++i) {
        books[std::size_t(i)]->SetActive(true);
        if (ClipPlayer* const flight = books[std::size_t(i)]->Find<ClipPlayer>())
            flight->Play("FlyInto");
        co_yield FiberHelper::Wait(delay);
        if (!self) co_return;
        delay = std::max(delay - self->deltaDelay_, self->endDelay_);
    }
    if (data.CurrentProgress < data.RequiredPoints) co_return;
    self->ShowWhetherFull(true);
    self->chest_->UnlockReward();
    co_yield FiberHelper::Wait(self->delayAfterUnlocking_);
}

// Large differences are counted in larger steps. Ends at the exact number.
Routine TeamCollectionShelf::Count(Self self, TeamCollectionMilestoneData data) {
    const int way = data.CurrentProgress - data.LastSeenProgress,
              step = (way + self->steps_ - 1) / self->steps_;
    for (int shown = data.LastSeenProgress; shown < data.CurrentProgress; shown += step) {
        self->ShowCount(shown, data);
        co_yield FiberHelper::Wait(self->stepTime_);
        if (!self) co_return;
    }
    self->ShowCount(data.CurrentProgress, data);
}

// ---------------------------------------------------------------- all shelves
void TeamCollectionShelves::Members(MemberList& m) { m("shelves", shelves_); }

void TeamCollectionShelves::Show(TeamCollectionMilestoneComponentData data) {
    data_ = std::move(data);
    wasSeenRaised_ = false;
    connections_.clear();
    for (std::size_t i = 0; i < shelves_.size(); ++i) {
        shelves_[i]->Owner().SetActive(i < data_.size());
        if (i >= data_.size()) continue;
        shelves_[i]->ShowLastSeen(data_[i]);
        connections_.push_back(shelves_[i]->Chest().ClaimMilestone.Connect(
            [this](int milestoneId) { ClaimMilestone.Raise(milestoneId); }));
    }
    animation_.Start(Animate());
}

Routine TeamCollectionShelves::Animate() {
    for (std::size_t i = 0; i < std::min(shelves_.size(), data_.size()); ++i)
        co_yield shelves_[i]->Animate(data_[i]);
    RaiseShelvesSeen();
}

void TeamCollectionShelves::OnDestroyed() { RaiseShelvesSeen(); }

void TeamCollectionShelves::RaiseShelvesSeen() {
    if (!std::exchange(wasSeenRaised_, true)) Seen.Raise(data_);
}

TeamCollectionShelf* TeamCollectionShelves::FindShelf(int milestoneId) const {
    const auto found = std::ranges::find(data_, milestoneId, &TeamCollectionMilestoneData::Id);
    const auto place = std::size_t(found - data_.begin());
    return place < shelves_.size() && found != data_.end() ? shelves_[place].Get() : nullptr;
}

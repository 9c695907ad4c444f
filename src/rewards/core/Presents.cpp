#include "Presents.h"

#include "IRewardIconFactory.h"
#include "IShownReward.h"
#include "engine/motion/transform_animation.h"
#include "engine/node/find_original.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "story/media/IManagedSoundEffectPlayer.h"

#include <algorithm>

// Packages that are about to be opened are hidden until ReadyToOpen. All others are always visible.
static void HideUntilReady(const Component& visuals, Node& shown) {
    if (visuals.Owner().FindAbove<IShownReward>(Search::All)) shown.SetActive(false);
}

// ---------------------------------------------------------------- parcels
void PresentVisuals::Members(MemberList& m) {
    m("figure", skeletonGraphic_);
    m("appear", appearAnimation_);
    m("jump", jumpAnimation_, "Repeats until the parcel is opened");
    m("open", openAnimation_);
    m("openDuration", openDuration_, "Seconds until the contents are shown");
    m("burst", burst_);
    m("glow", glow_, "Shown while the parcel can be opened");
    m("sounds", sounds_, "By the figure's events");
}

void PresentVisuals::OnCreated() {
    HideUntilReady(*this, skeletonGraphic_->Owner());
    ComponentLifecycleBroadcaster::OnCreated();
}

void PresentVisuals::SetStyle(PresentStyle style) {
    skeletonGraphic_->SetSkin(NameOfChoice(style));
}

Routine PresentVisuals::ReadyToOpen() {
    connections_.clear();
    skeletonGraphic_->Owner().SetActive(true);
    PlaySoundsOf(skeletonGraphic_->Play(0, appearAnimation_, Loop::No));
    PlaySoundsOf(skeletonGraphic_->Queue(0, jumpAnimation_, Loop::Yes));
    skeletonGraphic_->Advance(0);
    if (glow_) {
        glow_->scale = {1, 1, 1};
        glow_->SetActive(true);
    }
    co_return;
}

Routine PresentVisuals::Open() {
    const float secondsUntilBurst = burst_ ? burst_->delay : 0;  // meanwhile the glow shrinks
    connections_.clear();
    skeletonGraphic_->Owner().SetActive(true);
    PlaySoundsOf(skeletonGraphic_->Play(0, openAnimation_, Loop::No));
    if (burst_) burst_->Play();
    return FiberHelper::RunParallel(
        {FiberHelper::Wait(openDuration_),
         FiberAnimation::LocalScaleAnimation(glow_, Curve::Linear(0, 1, 1, 0), secondsUntilBurst)});
}

void PresentVisuals::PlaySoundsOf(const std::shared_ptr<TrackEntry>& entry) {
    connections_.push_back(entry->Passed.Connect([this](const FigureEvent& event) {
        const auto sound = sounds_.find(event.name);
        if (sound != sounds_.end()) SoundTriggered.Raise(sound->second);
    }));
}

void PresentSounds::InitializeComponent(PresentVisuals& present) {
    connections_[&present] =
        present.SoundTriggered.Connect([this](const SoundEffect& sound) { player_.Play(sound); });
}

// ---------------------------------------------------------------- single items
void SingleItemVisuals::Members(MemberList& m) {
    m("shown", content_);
    m("appears", appearCurve_, "The item's scale as it appears");
    m("opens", openCurve_, "The item's scale as the package opens");
    m("burst", burst_);
}

void SingleItemVisuals::Hold(std::unique_ptr<Node> icon) {
    icon->GetRectangle().Write({});  // it fills the package
    content_->Add(std::move(icon));
}

void SingleItemVisuals::OnCreated() { HideUntilReady(*this, *content_); }

Routine SingleItemVisuals::ReadyToOpen() {
    content_->SetActive(true);
    co_yield FiberAnimation::ScaleTransform(content_, {}, {1, 1, 1}, appearCurve_);
}

Routine SingleItemVisuals::Open() {
    const Ref<SingleItemVisuals> self(*this);
    if (burst_) burst_->Play();
    co_yield FiberAnimation::ScaleTransform(content_, {}, {1, 1, 1}, openCurve_);
    if (!self) co_return;
    self->isOpen_ = true;
    self->Owner().Call("Play");  // its sound
}

// Hides the item in the very frame in which the icons that replace it appear.
void SingleItemVisuals::OnEndOfFrame() {
    if (!isOpen_) return;
    auto* const reward = Owner().FindAbove<IShownReward>(Search::All);
    if (!reward || reward->ItemAnchor().Active()) content_->SetActive(false);
}

// ---------------------------------------------------------------- parcel or single item
std::unique_ptr<Node> RewardPackageIconProvider::CreateSingleItemIcon(
    const GameItemsPackage& package) {
    // Items of all other domains are shown as a parcel, even make-up, which has icons.
    static constexpr std::string_view domainsWithIcons[] = {
        "Inventory",   "LivesManager", "MysteryBox", "DoubleRewards",
        "HairColours", "Fabrics",      "Outfits",    "Accessories"};
    if (package.items.size() != 1) return nullptr;
    const GameItemAmount& item = package.items.front();
    if (std::ranges::find(domainsWithIcons, item.id.domain) == std::end(domainsWithIcons))
        return nullptr;
    auto icon = rewardIconFactory_.TryCreateIcon(
        item.id.domain == "Outfits" ? RewardIconContext::Package : RewardIconContext::Default,
        item);
    if (!icon) return nullptr;
    auto held = Templates::Current().GetOriginal(SingleItemVisuals::path).Copy();
    held->Find<SingleItemVisuals>()->Hold(std::move(icon));
    return held;
}

std::unique_ptr<Node> RewardPackageIconProvider::CreateIcon(const RewardPackage& rewardPackage) {
    const auto& package = static_cast<const PresentsRewardPackage&>(rewardPackage);
    if (!package.usePresentForSingleRewardType)
        if (auto icon = CreateSingleItemIcon(package.gameItemsPackage)) return icon;

    Node* const original = FindOriginal(PresentVisuals::path);
    if (!original) return nullptr;
    auto present = original->Copy();
    present->Find<PresentVisuals>()->SetStyle(package.style);
    return present;
}

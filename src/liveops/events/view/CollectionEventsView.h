// The event's own view: what to collect, and what each step pays.
#pragma once
#include "CollectionEventsAssets.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

#include <map>

class AnimatedScrollRect;
class RewardPackageWidget;
class WidgetGradientBase;
struct ICollectionEvents;
struct ILevelFlowStarter;
struct IViewPresentation;

// The background of the list, depending on what is collected. The first style is also used for
// items that no style names.
struct CollectionEventsViewBackgroundStyle {
    std::vector<std::string> collectItemNames;
    Colour topColor, bottomColor;
    const Picture* tilingBackground = nullptr;

    void Members(MemberList& m);
};

class CollectionEventsView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(ICollectionEvents& collectionEvents, const CollectionEventsAssetModel& assets);

    Event<> Dismissed, PlayPressed;

private:
    void ShowSteps(ICollectionEvents& collectionEvents, const CollectionEventsAssetModel& assets);
    void ShowBackground(std::string_view item);

    Ref<Text> title_, infoText_;
    Ref<CollectionEventsProgress> progress_;
    Ref<RewardPackageWidget> grandPrize_;
    Ref<Node> rewardsContainer_;
    Ref<WidgetGradientBase> rewardsBackgroundGradient_;
    Ref<Image> rewardsBackground_;
    std::vector<CollectionEventsViewBackgroundStyle> backgroundStyles_;
    Ref<AnimatedScrollRect> list_;
};

// Put this on any button that opens the event's view.
class CollectionEventsButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override {
        a("OnClicked", [this] { Clicked.Raise(); });
    }
    Event<> Clicked;
};

class CollectionEventsViewController : public ComponentLifecycleHandler<CollectionEventsButton> {
public:
    CollectionEventsViewController(IViewPresentation& viewPresentation,
                                   ICollectionEvents& collectionEvents,
                                   ILevelFlowStarter& levelFlowStarter,
                                   CollectionEventsFeatureAssets& assets)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          viewPresentation_(viewPresentation),
          collectionEvents_(collectionEvents),
          levelFlowStarter_(levelFlowStarter),
          assets_(assets) {}

private:
    void InitializeComponent(CollectionEventsButton& button) override;
    void TeardownComponent(CollectionEventsButton& button) override { clicked_.erase(&button); }
    Routine Run();

    IViewPresentation& viewPresentation_;
    ICollectionEvents& collectionEvents_;
    ILevelFlowStarter& levelFlowStarter_;
    CollectionEventsFeatureAssets& assets_;
    std::map<const CollectionEventsButton*, Connection> clicked_;
    Fiber fiber_;
};

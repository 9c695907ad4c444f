// Fills the columns of each view that is shown with the buttons of live features, and keeps them up
// to date.
#pragma once
#include "FeatureSideButtonsPriority.h"
#include "foundation/events/event.h"
#include "ui/views/stack/IView.h"

struct IFeatureEvents;
struct IViewPresentationEvents;
template <class T> struct IConfigGetter;

// Stands on a node of a view: the buttons become its last children.
struct FeatureSideButtonContainer : Component {
    void Members(MemberList& m) override;
    std::string CategoryId;
};

// It knows its buttons by where it has put them: whatever else stands in a container stays.
class FeatureSideButtonController : public IFeatureSideButtonsRefresher {
public:
    FeatureSideButtonController(const FeatureSideButtonPriority& priority, IFeatureEvents& features,
                                IViewPresentationEvents& views);

    void RefreshActiveContainers() override;

    struct Button {
        IFeatureSideButtonFactory* factory;
        Ref<FeatureSideButtonInstance> instance;
        int number;  // another one for each that was made
    };
    struct ActiveContainer {
        Ref<IView> view;
        Ref<FeatureSideButtonContainer> container;
        std::vector<Button> buttons;  // from above
    };
    const std::vector<ActiveContainer>& ActiveContainers() const { return activeContainers_; }

private:
    void AddContainers(IView& view);
    void RemoveContainers(const IView& view);
    void Refresh(ActiveContainer& place);
    Button TakeOrCreate(IFeatureSideButtonFactory& factory, std::vector<Button>& kept,
                        Node& container);

    const FeatureSideButtonPriority& priority_;
    std::vector<ActiveContainer> activeContainers_;
    int created_ = 0;
    Connection connections_[6];
};

class FeatureSideButtonsSystem {
public:
    // The configuration is read once: what comes later counts from the next start on.
    FeatureSideButtonsSystem(IFeatureEvents& features, IViewPresentationEvents& views,
                             IConfigGetter<FeatureSideButtonsPriorityConfig>& config);

    FeatureSideButtonsRegistry registry;

private:
    FeatureSideButtonPriority priority_;

public:
    FeatureSideButtonController refresher;
};

// Puts the buttons of live features into the columns of all open views, and keeps them up to date.
#pragma once
#include "FeatureSideButtonsPriority.h"
#include "foundation/events/event.h"
#include "ui/views/stack/IView.h"

struct IFeatureEvents;
struct IViewPresentationEvents;
template <class T> struct IConfigGetter;

// Put this on a node of a view. The buttons are added as the node's last children.
struct FeatureSideButtonContainer : Component {
    void Members(MemberList& m) override;
    std::string CategoryId;
};

// Keeps track of the buttons that it has added, so it never removes other children of a container.
class FeatureSideButtonController : public IFeatureSideButtonsRefresher {
public:
    FeatureSideButtonController(const FeatureSideButtonPriority& priority, IFeatureEvents& features,
                                IViewPresentationEvents& views);

    void RefreshActiveContainers() override;

    struct Button {
        IFeatureSideButtonFactory* factory;
        Ref<FeatureSideButtonInstance> instance;
        int number;  // unique for each button that was created
    };
    struct ActiveContainer {
        Ref<IView> view;
        Ref<FeatureSideButtonContainer> container;
        std::vector<Button> buttons;  // from top to bottom
    };
    const std::vector<ActiveContainer>& ActiveContainers() const { return activeContainers_; }

private:
    void AddContainers(IView& view);
    void RemoveContainers(const IView& view);
    void Refresh(ActiveContainer& place);
    Button ReuseOrCreate(IFeatureSideButtonFactory& factory, std::vector<Button>& kept,
                         Node& container);

    const FeatureSideButtonPriority& priority_;
    std::vector<ActiveContainer> activeContainers_;
    int created_ = 0;
    Connection connections_[6];
};

class FeatureSideButtonsSystem {
public:
    // The configuration is read once, so changes only take effect after a restart.
    FeatureSideButtonsSystem(IFeatureEvents& features, IViewPresentationEvents& views,
                             IConfigGetter<FeatureSideButtonsPriorityConfig>& config);

    FeatureSideButtonsRegistry registry;

private:
    FeatureSideButtonPriority priority_;

public:
    FeatureSideButtonController refresher;
};

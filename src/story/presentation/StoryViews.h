// Shows a view in a scene, such as a page of a book or a sign. Each view is an archive of its own,
// made from a folder in content/StoryViews.
#pragma once
#include "IStoryView.h"
#include "foundation/flows/flow.h"
#include "story/actions/ActionLogic.h"

struct IPrefabLoaderFactory;
struct IViewStack;

class StoryViewFlow final : public IFlow, public std::enable_shared_from_this<StoryViewFlow> {
public:
    StoryViewFlow(IViewStack& viewStack, IPrefabLoaderFactory& prefabLoaders, std::string viewId);
    ~StoryViewFlow() override;  // destroys the view if it still exists

    Routine Prepare();  // loads and creates the view
    // Loads the view if Prepare hasn't. Ends when it has closed, or if it can't be loaded.
    Routine Run() override;
    bool WaitsForPlayer() const;

private:
    IViewStack& viewStack_;
    IPrefabLoaderFactory& prefabLoaders_;
    const std::string viewId_;
    Ref<IStoryView> view_;
};

class StoryViewFlowFactory {
public:
    StoryViewFlowFactory(IViewStack& viewStack, IPrefabLoaderFactory& prefabLoaders)
        : viewStack_(viewStack), prefabLoaders_(prefabLoaders) {}
    std::shared_ptr<StoryViewFlow> CreateFlow(std::string viewId) const;

private:
    IViewStack& viewStack_;
    IPrefabLoaderFactory& prefabLoaders_;
};

struct ShowStoryViewActionData : ParallelActionData {
    std::string ViewId;
    void Members(MemberList& m) override;
};

// A skip stops here, so that players see the view even if they skip the scene.
class ShowStoryViewLogic final : public ActionLogic<ShowStoryViewActionData> {
public:
    explicit ShowStoryViewLogic(const StoryViewFlowFactory& storyViewFlowFactory)
        : storyViewFlowFactory_(storyViewFlowFactory) {}
    bool IsUserSkippable() const override { return false; }
    Routine Prepare(const ShowStoryViewActionData& data, ActionRun& run) override;
    Routine Run(const ShowStoryViewActionData& data, ActionRun& run) override;
    bool IsWaiting(const ShowStoryViewActionData& data, ActionRun& run) override;

private:
    using SharedFlow = std::shared_ptr<StoryViewFlow>;
    const StoryViewFlowFactory& storyViewFlowFactory_;
};

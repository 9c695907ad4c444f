#include "StoryViews.h"

#include "cloud/assets/IPrefabLoader.h"
#include "engine/node/node_tree.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- one view
StoryViewFlow::StoryViewFlow(IViewStack& viewStack, IPrefabLoaderFactory& prefabLoaders,
                             std::string viewId)
    : viewStack_(viewStack), prefabLoaders_(prefabLoaders), viewId_(std::move(viewId)) {}

StoryViewFlow::~StoryViewFlow() {
    if (view_) view_->Root().Destroy();
}

Routine StoryViewFlow::Prepare() {
    const auto self = shared_from_this();
    // Creates a new loader, because an existing one would have the views of older content.
    const auto loader = prefabLoaders_.CreateLoader<IStoryView>();
    EnumeratorResult<IStoryView*> original;
    co_yield loader->LoadPrefab(viewId_, original);
    if (!original.value) co_return;
    // The copy stays inactive until the view is shown. Otherwise it would appear in the place, as
    // large as a house.
    std::unique_ptr<Node> copy = original.value->Root().Copy();
    copy->SetActive(false);
    view_ = NodeTree::Current().PersistentScene().Add(std::move(copy)).Find<IStoryView>();
}

Routine StoryViewFlow::Run() {
    const auto self = shared_from_this();
    if (!view_) co_yield Prepare();
    if (!view_) co_return;
    view_->Root().SetActive(true);
    co_yield ShowUntil(viewStack_, Ref<IView>(view_),
                       [view = view_] { return view->ShouldClose(); });
}

bool StoryViewFlow::WaitsForPlayer() const { return view_ && AwaitsAnswer(*view_); }

std::shared_ptr<StoryViewFlow> StoryViewFlowFactory::CreateFlow(std::string viewId) const {
    return std::make_shared<StoryViewFlow>(viewStack_, prefabLoaders_, std::move(viewId));
}

// ---------------------------------------------------------------- in scenes
void ShowStoryViewActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("viewId", ViewId);
}

// Also prepares views that aren't shown because the scene starts after them. They're destroyed with
// the run's state.
Routine ShowStoryViewLogic::Prepare(const ShowStoryViewActionData& data, ActionRun& run) {
    run.State<SharedFlow>() = storyViewFlowFactory_.CreateFlow(data.ViewId);
    return run.State<SharedFlow>()->Prepare();
}

Routine ShowStoryViewLogic::Run(const ShowStoryViewActionData&, ActionRun& run) {
    if (run.isSkipping) co_return;
    if (const SharedFlow flow = run.State<SharedFlow>()) co_yield flow->Run();
}

bool ShowStoryViewLogic::IsWaiting(const ShowStoryViewActionData&, ActionRun& run) {
    const SharedFlow& flow = run.State<SharedFlow>();
    return flow && flow->WaitsForPlayer();
}

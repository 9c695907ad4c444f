/*
 * Fills the areas with buttons for the current episode's flows, and opens a flow when its button
 * is pressed. One controller creates the buttons again after a change and writes the flow's id
 * into each. The other reads that id at the press, looks up the flow in the current episode and
 * pushes a new one on the stack.
 */
#include "EpisodeFlowButtons.h"

#include "foundation/collections/contains.h"
#include "foundation/flows/flow.h"
#include "foundation/records/members.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeFlowFactory.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/IActiveTaskCollection.h"

#include <algorithm>

void EpisodeFlowButtonArea::Members(MemberList& m) { m("buttonContainer", buttonContainer_); }

// ---------------------------------------------------------------- creating the buttons
EpisodeFlowButtonAreaController::EpisodeFlowButtonAreaController(
    IEpisodeModel& episodeModel, const IEpisodeFlowFactoryRegistry& flowFactoryRegistry,
    IActiveTaskCollection& activeTaskCollection)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      episodeModel_(episodeModel),
      flowFactoryRegistry_(flowFactoryRegistry),
      episodeChanged_(episodeModel.CurrentEpisodeChanged.Connect([this] { RefreshAll(); })),
      tasksChanged_(activeTaskCollection.Changed.Connect([this] { RefreshAll(); })) {}

void EpisodeFlowButtonAreaController::InitializeComponent(EpisodeFlowButtonArea& area) {
    areas_.push_back(&area);
    RefreshArea(area);
}

void EpisodeFlowButtonAreaController::RefreshAll() {
    // Works on a copy, so an area that is added or removed during a refresh doesn't invalidate the
    // loop's iterators.
    for (const EpisodeFlowButtonArea* const area : std::vector(areas_)) RefreshArea(*area);
}

// In the order of their buttons. Screens without a button, such as home, are left out.
std::vector<EpisodeFlowButtonAreaController::ButtonFactory>
EpisodeFlowButtonAreaController::GetButtonFactories() const {
    std::vector<ButtonFactory> factories;
    // Needs a current episode. RefreshArea checks that before it calls.
    for (const auto& flow : episodeModel_.CurrentEpisode()->flows.flows) {
        IEpisodeFlowFactory* const factory = flowFactoryRegistry_.TryGetFactory(flow->id);
        // The cast of a null pointer gives null, so this one test skips both a missing factory and
        // one that makes no buttons.
        if (auto* const buttons = dynamic_cast<IEpisodeFlowButtonFactory*>(factory))
            factories.push_back({buttons, factory});
    }
    // Lower numbers come first. Equal ones keep the episode's order: A 2, B 1, C 2 becomes B, A,
    // C.
    std::ranges::stable_sort(factories, std::less(), [](const ButtonFactory& factory) {
        return factory.buttons->ButtonPriority();
    });
    return factories;
}

void EpisodeFlowButtonAreaController::RefreshArea(const EpisodeFlowButtonArea& area) const {
    if (!episodeModel_.CurrentEpisode()) return;
    Node& container = area.ButtonContainer();
    for (Node* const old : container.Children()) old->Destroy();

    for (const auto& [buttons, factory] : GetButtonFactories()) {
        IEpisodeFlowButton* const button = buttons->TryCreateButton(container);
        if (!button) continue;
        // The press may be connected before the id is set. That works because the handler reads
        // FlowId only when it's called.
        button->FlowId = factory->Id();
        button->Root().name = button->FlowId;
        button->Root().SetLayerRecursively(area.Owner().layer);
    }
}

// ---------------------------------------------------------------- pressing the buttons
void EpisodeFlowButtonController::InitializeComponent(IEpisodeFlowButton& button) {
    clicked_[&button] = button.Clicked.Connect([this, &button] { OpenFlow(button.FlowId); });
}

// Opens only one screen at a time. A second press may come before the first screen is visible.
void EpisodeFlowButtonController::OpenFlow(const std::string& flowId) {
    if (Contains(flowStack_.TraverseStack(), opened_.lock())) return;
    const Episode* const episode = episodeModel_.CurrentEpisode();
    // The episode may have changed since the button was made. If the flow isn't in the current
    // one, the press has no effect.
    const EpisodeFlowData* const data = episode ? episode->flows.Find(flowId) : nullptr;
    IEpisodeFlowFactory* const factory =
        data ? flowFactoryRegistry_.TryGetFactory(flowId) : nullptr;
    if (!factory) return;
    const std::shared_ptr<IFlow> flow = factory->Create(data);
    opened_ = flow;
    flowStack_.Push(flow);
}

#include "Notes.h"

#include "NoteView.h"
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/fibers/fiber.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/tasks/model/ITaskEvents.h"
#include "story/tasks/model/ITaskTree.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

const NoteData& NotesProvider::GetNoteDataByEpisodeId(const std::string& senderId) const {
    static const NoteData none;
    const auto found = std::ranges::find(collection_.notes, senderId, &NoteData::senderId);
    return found == collection_.notes.end() ? none : *found;
}

// ---------------------------------------------------------------- one letter
Routine NoteViewController::Run() {
    const Ref<NoteView> view = CreateView<NoteView>(NoteView::path);
    const GameItemAmount reward = RewardOf(note_, collection_, *services_.config.Get());
    view->Initialize(note_, reward);
    co_yield ShowDuring(services_.viewPresentation, view, OpenReward(view, reward));
}

// Creates the visual reward before the grant, because it first shows what the player had before.
Routine NoteViewController::OpenReward(Ref<NoteView> view, GameItemAmount reward) {
    const ViewAnswer<bool> collected{{view->Collect, true}};
    co_yield WaitUntilAnswered(view, collected);
    if (!collected()) co_return;
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = {std::move(reward)};
    const auto shown = services_.visualRewardFactory.CreateVisualReward(package);
    services_.gameItemsDistributor.Distribute(
        {package->gameItemsPackage, "Notes", "letter " + note_.uniqueIdentifier});
    DistributedReward.Raise();
    co_yield ::Run(services_.rewardFlowFactory.CreateAutoOpenFlow(shown));
    co_yield Fiber::Wait(0.5f);
}

// ---------------------------------------------------------------- when letters arrive
NotesFlowStarter::NotesFlowStarter(const NotesCollection& collection, NotesState& state,
                                   ITaskEvents& taskEvents,
                                   const IEpisodeProgressionModel& episodeProgression)
    : collection_(collection),
      state_(state),
      episodeProgression_(episodeProgression),
      taskCompleted_(taskEvents.TaskCompleted.Connect(
          [this](const auto&, const ITaskTree& tree, const auto&) { OnTaskCompleted(tree); })) {}

// Letters don't arrive with the last task, because the end of the chapter needs the player's
// attention.
void NotesFlowStarter::OnTaskCompleted(const ITaskTree& taskTree) {
    constexpr float progressNeeded = 0.5f;
    if (taskTree.NormalizedProgress() < progressNeeded ||
        taskTree.Progress() >= taskTree.NumTasks())
        return;
    // Checks all finished chapters, because a special one may have come in between.
    const auto progression = episodeProgression_.GetProgression();
    for (const NoteData& note : collection_.notes)
        if (progression->IsEpisodeCompleted(note.senderId)) state_.Request(note.uniqueIdentifier);
}

// ---------------------------------------------------------------- showing the letters
Routine NotesPlacementRunnable::Run(IPlacementViewMediator&) {
    for (const std::string& id : state_.GetRequests())
        if (const NoteData* const note = collection_.Find(id); note && !openNotes_.contains(id))
            co_yield Show(note);
}

Routine NotesPlacementRunnable::Show(const NoteData* note) {
    const std::string id = note->uniqueIdentifier;
    if (state_.IsViewed(id)) co_return;
    openNotes_.insert(id);
    co_yield OnExit([this, id] { openNotes_.erase(id); });
    NoteViewController controller(services_, collection_, *note);
    const Connection distributed =
        controller.DistributedReward.Connect([this, id] { state_.MarkViewed(id); });
    co_yield controller.Run();
}

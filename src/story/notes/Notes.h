// Letters with presents. When half of a chapter is done, the people of the previous chapter write
// one.
#pragma once
#include "INotesProvider.h"
#include "NoteData.h"
#include "NotesState.h"
#include "engine/node/object.h"
#include "foundation/events/event.h"
#include "liveops/placements/IPlacementRunnable.h"

#include <set>

class NoteView;
struct IEpisodeProgressionModel;
struct IGameItemsDistributor;
struct IRewardFlowFactory;
struct ITaskEvents;
struct ITaskTree;
struct IViewPresentation;
struct IVisualRewardFactory;
template <class T> struct IConfigGetter;

class NotesProvider final : public INotesProvider {
public:
    explicit NotesProvider(const NotesCollection& collection) : collection_(collection) {}
    const NoteData& GetNoteDataByEpisodeId(const std::string& senderId) const override;

private:
    const NotesCollection& collection_;
};

struct NoteServices {
    IViewPresentation& viewPresentation;
    const IConfigGetter<NotesConfig>& config;
    IVisualRewardFactory& visualRewardFactory;
    IRewardFlowFactory& rewardFlowFactory;
    IGameItemsDistributor& gameItemsDistributor;
};

// Shows one letter, and gives the player its present.
class NoteViewController {
public:
    NoteViewController(const NoteServices& services, const NotesCollection& collection,
                       const NoteData& note)
        : services_(services), collection_(collection), note_(note) {}

    Event<> DistributedReward;  // raised in the same frame as the grant
    Routine Run();

private:
    Routine OpenReward(Ref<NoteView> view, GameItemAmount reward);

    const NoteServices& services_;
    const NotesCollection& collection_;
    const NoteData& note_;
};

// Queues the letters of all finished chapters when half of the next one is done.
class NotesFlowStarter {
public:
    NotesFlowStarter(const NotesCollection& collection, NotesState& state, ITaskEvents& taskEvents,
                     const IEpisodeProgressionModel& episodeProgression);

private:
    void OnTaskCompleted(const ITaskTree& taskTree);

    const NotesCollection& collection_;
    NotesState& state_;
    const IEpisodeProgressionModel& episodeProgression_;
    const Connection taskCompleted_;
};

// Shows all queued letters, one after another.
class NotesPlacementRunnable final : public IPlacementRunnableNoBreak {
public:
    NotesPlacementRunnable(const NoteServices& services, const NotesCollection& collection,
                           NotesState& state)
        : services_(services), collection_(collection), state_(state) {}

    std::string ID() const override { return "Notes"; }
    Routine Run(IPlacementViewMediator& placementViewMediator) override;

private:
    Routine Show(const NoteData* note);

    const NoteServices& services_;
    const NotesCollection& collection_;
    NotesState& state_;
    std::set<std::string> openNotes_;  // letters being shown, which other runs skip
};

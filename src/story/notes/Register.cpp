#include "NoteView.h"
#include "Notes.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "foundation/collections/contains.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "persistence/settings/SettingsSections.h"

struct NotesSystem {
    NotesSystem(ITaskEvents& taskEvents, IPlacementRunnableRegistry& placementRunnableRegistry,
                IUserSettings& userSettings, IEpisodeProgressionModel& episodeProgression,
                NoteServices& services)
        : state(userSettings),
          flowStarter(collection, state, taskEvents, episodeProgression),
          placementRunnable(services, collection, state) {
        placementRunnableRegistry.Register(placementRunnable);
    }

    NotesCollection collection =
        Templates::Current().GetData<NotesCollection>(NotesCollection::path);
    NotesProvider notesProvider{collection};
    NotesState state;
    const NotesFlowStarter flowStarter;
    NotesPlacementRunnable placementRunnable;
};

struct NoteCommands {
    NoteCommands(Commands& commands, const NotesCollection& collection, NotesState& state) {
        commands.Add("Notes.Print", "Prints all letters, and whether they're queued or shown", [&] {
            for (const NoteData& note : collection.notes) {
                const std::string& id = note.uniqueIdentifier;
                PrintLine(Format("note {0} {1}", id,
                                 state.IsViewed(id)                  ? "shown"
                                 : Contains(state.GetRequests(), id) ? "queued"
                                                                     : "-"));
            }
        });
        const auto ids = [&collection] {
            std::vector<std::string> all;
            for (const NoteData& note : collection.notes) all.push_back(note.uniqueIdentifier);
            return all;
        };
        commands.Add("Notes.Queue", "Queues a letter, as if the next chapter were half done",
                     {{"id", ids}}, [&](std::string id) {
                         if (!collection.Find(id))
                             return commands.Fail(Format("There is no letter \"{0}\"", id));
                         if (state.IsViewed(id))
                             return commands.Fail(Format("\"{0}\" has already been collected", id));
                         state.Request(id);
                     });
    }
};

void RegisterNotes(Container& c) {
    AddSettings<NotesPersistableState>(c, "notes", Table::Private);
    AddSection<NotesConfig>(c, "Notes");
    c.AddClass<NoteServices, IViewPresentation, IConfigGetter<NotesConfig>, IVisualRewardFactory,
               IRewardFlowFactory, IGameItemsDistributor>("NoteServices")
        .As<NoteServices>();
    constexpr auto name = "NotesSystem";
    c.Add<NotesSystem, ITaskEvents, IPlacementRunnableRegistry, IUserSettings,
          IEpisodeProgressionModel, NoteServices>(name);
    c.Provides(name, &NotesSystem::notesProvider).As<INotesProvider>();
    c.Provides(name, &NotesSystem::collection);
    c.Provides(name, &NotesSystem::state);
    c.AddClass<NoteCommands, Commands, NotesCollection, NotesState>("NoteCommands");
}

void RegisterNoteClasses() {
    RegisterComponent<NoteView>("NoteView");
    RegisterData<NotesCollection>(NotesCollection::path);
}

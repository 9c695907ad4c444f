// Two switches that take a test account past the beginning of the game. This can't be undone.
#pragma once
#include "CheatToggleWidget.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

#include <optional>

class TutorialDatabase;
struct IEndOfContentLevelsPersistenceWriter;
struct IEpisodeProgressionModel;
struct IInventoryService;
struct IMainProgressionModelWriter;
struct ITaskTreeFactory;
struct ITutorialPersistence;
struct IUserSettings;

// Only shows the switches and passes their changes on. What they do is up to the handler, so the
// widget needs no services.
class CheatSettingsWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    // Both toggles and the pivot must be assigned by then, because they are used without a check.
    void Setup(bool startAfterIntroEnabled, bool viewTutorialsEnabled);

    // Raised with the new state, for off as well as on, so listeners must look at the value.
    Event<bool> StartAfterIntroToggled, ViewTutorialsToggled;

private:
    Ref<CheatToggleWidget> startAfterIntroToggle_, viewTutorialsToggle_;
    Ref<Node> visualPivot_;  // everything that is visible; shown by Setup
    Connection introToggled_, tutorialsToggled_;
};

// Skips the first levels, gives stars for the first episode and completes its automatic tasks.
class IntroSkipper {
public:
    // SkipIntro sets exactly this progress, and IsPastIntro accepts it: 33 is still in the intro,
    // 34 is past it. After a skip, the switch is therefore shown as on the next time.
    static constexpr int PROGRESS_LEVEL = 34;

    // Keeps references only, so all services must outlive this object.
    IntroSkipper(IUserSettings& userSettings, IMainProgressionModelWriter& progression,
                 IEndOfContentLevelsPersistenceWriter& persistenceWriter,
                 IInventoryService& inventory, const IEpisodeProgressionModel& episodes,
                 ITaskTreeFactory& taskTrees)
        : userSettings_(userSettings),
          progression_(progression),
          persistenceWriter_(persistenceWriter),
          inventory_(inventory),
          episodes_(episodes),
          taskTrees_(taskTrees) {}

    // Looks at the progress alone, so it is also true for a player who got there by playing.
    bool IsPastIntro() const;
    // Writes fixed values, whatever the player had before. Running it again sets the same amounts
    // again.
    void SkipIntro();

private:
    // Handles the first episode in playable order and no other.
    void CompleteAutomaticTasks();

    IUserSettings& userSettings_;
    IMainProgressionModelWriter& progression_;
    IEndOfContentLevelsPersistenceWriter& persistenceWriter_;
    IInventoryService& inventory_;
    const IEpisodeProgressionModel& episodes_;
    ITaskTreeFactory& taskTrees_;
};

// The database tells which tutorials exist, and the persistence which of them are completed. The
// two are matched by persistId.
class TutorialCompleter {
public:
    TutorialCompleter(const TutorialDatabase& database, ITutorialPersistence& persistence)
        : database_(database), persistence_(persistence) {}

    bool HasUncompletedTutorials() const;
    // Covers the tutorials that are registered at the time of the call. One that is registered
    // later makes HasUncompletedTutorials true again.
    void CompleteAllTutorials();

private:
    const TutorialDatabase& database_;
    ITutorialPersistence& persistence_;
};

// Controls one widget at a time: the latest one.
class CheatSettingsWidgetLifecycleHandler : ComponentLifecycleHandler<CheatSettingsWidget> {
public:
    // The services are only passed on to the two helpers, which do the work.
    CheatSettingsWidgetLifecycleHandler(IUserSettings& userSettings,
                                        IMainProgressionModelWriter& progression,
                                        IEndOfContentLevelsPersistenceWriter& persistenceWriter,
                                        IInventoryService& inventory,
                                        IEpisodeProgressionModel& episodes,
                                        ITaskTreeFactory& taskTrees, TutorialDatabase& tutorials,
                                        ITutorialPersistence& seenTutorials)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          introSkipper_(userSettings, progression, persistenceWriter, inventory, episodes,
                        taskTrees),
          tutorialCompleter_(tutorials, seenTutorials) {}

private:
    // Ties the connections to the widget they came from, so that they are replaced or dropped
    // together. The pointer is only compared, and never followed.
    struct Controller {
        const CheatSettingsWidget* widget;
        Connection introToggled, tutorialsToggled;
    };

    void InitializeComponent(CheatSettingsWidget& widget) override;
    void TeardownComponent(CheatSettingsWidget& widget) override;

    IntroSkipper introSkipper_;
    TutorialCompleter tutorialCompleter_;
    // Empty until the first widget appears, and again once the controlled widget is torn down.
    std::optional<Controller> controller_;
};

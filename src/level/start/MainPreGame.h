// The view before a main level: which one it is and what it asks for. The first levels begin at
// once.
#pragma once
#include "cloud/sync/IConfigGetter.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "level/session/ILevelFlowPreAttempt.h"
#include "ui/views/stack/GenericView.h"

// Declares a small start view, the flow that waits on it and the factory that decides between that
// flow and an immediate start. The factory reads the progress and the config at each creation,
// then hands its view presentation on to the flow. The view only raises events; the flow listens
// to them and reports the outcome.
class Text;
struct IGameboardFacade;
struct ILevelInfo;
struct IMainProgressionModel;
struct IViewPresentation;

struct PlayFlowConfig {
    int firstPreGameViewLevel = 2;  // with less progress than this there is no view
    void Members(MemberList& m) { m("FirstPreGameViewLevel", firstPreGameViewLevel); }
};

class MainPreGameView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const ILevelInfo& levelInfo, const IGameboardFacade& gameboard);

    // Raised by the view's click actions. The flow connects to them before it shows the view, so
    // that an early press isn't lost.
    Event<> StartClicked, CloseClicked;

private:
    Ref<Text> titleLabel_;
    Ref<Node> goals_;
    TemplatePath goalSlot_;
};

class MainPreGameFlow : public ILevelFlowPreAttempt {
public:
    explicit MainPreGameFlow(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    Routine Run(PreAttemptData& preAttemptData, ILevelSessionDataWriter& sessionData,
                EnumeratorResult<bool> wasAbandoned) override;

private:
    // Borrowed, so it must outlive the flow and the routine that Run returns.
    IViewPresentation& viewPresentation_;
};

class MainPrePlaySystem : public ILevelFlowPreAttemptFactory {
public:
    MainPrePlaySystem(IViewPresentation& viewPresentation, IMainProgressionModel& mainProgression,
                      IConfigGetter<PlayFlowConfig>& config,
                      ILevelFlowPreAttemptFactoryRegistry& registry)
        : viewPresentation_(viewPresentation), mainProgression_(mainProgression), config_(config) {
        // Comes after the members are set, so that the registry gets a factory that can already
        // answer.
        registry.Register(*this);
    }
    bool SupportsContext(const LevelPlayingContext& context) const override;
    std::unique_ptr<ILevelFlowPreAttempt> Create(const LevelPlayingContext& context) override;

private:
    IViewPresentation& viewPresentation_;
    IMainProgressionModel& mainProgression_;
    IConfigGetter<PlayFlowConfig>& config_;
};

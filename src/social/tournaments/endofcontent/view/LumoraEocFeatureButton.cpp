#include "LumoraEocFeatureButton.h"

#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "level/next/IMainProgressionModel.h"
#include "social/tournaments/endofcontent/LumoraEocTournamentSystem.h"
#include "ui/languages/L.h"

namespace tournaments {
void LumoraEocTournamentFeatureButton::Members(MemberList& m) {
    m("rank", rank_);
    m("rankValue", rankValue_);
    m("pulse", pulse_, "Plays \"Pulse\"");
}

void LumoraEocTournamentFeatureButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] {
        if (AllowsInput) Clicked.Raise();
    });
}

void LumoraEocTournamentFeatureButton::ShowRank(int rank) {
    const int before = std::exchange(shownRank_, rank);
    rank_->SetActive(rank > 0);
    if (rank <= 0) return;
    rankValue_->Set(std::to_string(rank));
    if (before > 0 && before != rank) pulse_->Play("Pulse");
}

// ---------------------------------------------------------------- what it shows
template <class... Events>
static std::vector<Connection> ConnectToAll(std::function<void()> call, Events&... events) {
    std::vector<Connection> connections;
    (connections.push_back(events.Connect([call](const auto&...) { call(); })), ...);
    return connections;
}

static int GetRank(const LumoraEocTournamentSystem& system) {
    if (!system.activation.HasJoinedTournament()) return 0;
    const auto board = system.updater.MostRecentLeaderboard();
    return board ? board->GetUserIndex() + 1 : system.shownProgress.LastShownLeaderboardRank();
}

// The copy that receives points shows the old rank until they have landed.
LumoraEocTournamentFeatureButtonController::LumoraEocTournamentFeatureButtonController(
    LumoraEocTournamentFeatureButton& featureButton, const Services& services,
    int placeBeforePoints)
    : featureButton_(featureButton), services_(services) {
    const auto update = [this] { UpdateState(); };
    if (!featureButton.AllowsInput) {
        connections_ = ConnectToAll(update, featureButton.PointsLanded);
        featureButton.ShowRank(placeBeforePoints);
        return;
    }
    LumoraEocTournamentSystem& system = services_.system;
    connections_ = ConnectToAll(
        update, services_.mainProgression.ProgressChanged, system.activation.FeatureActivated,
        system.activation.FeatureDeactivated, system.progression.Progressed,
        system.shownProgress.LeaderboardShown, system.updater.LeaderboardChanged);
    connections_.push_back(featureButton.Clicked.Connect([this] { services_.startFlow(); }));
    UpdateState();
}

void LumoraEocTournamentFeatureButtonController::UpdateState() {
    if (!featureButton_) return;
    if (services_.system.activation.HasActiveFeature())
        featureButton_->ShowRank(GetRank(services_.system));
    else
        featureButton_->Owner().SetActive(false);
}

// Remembers the rank at the time of the win, because the service doesn't have the points yet.
LumoraEocTournamentFeatureButtonLifecycleHandler::LumoraEocTournamentFeatureButtonLifecycleHandler(
    LumoraEocTournamentFeatureButtonController::Services services)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      services_(std::move(services)),
      progressed_(services_.system.progression.Progressed.Connect(
          [this](bool) { rankBeforePoints_ = GetRank(services_.system); })) {}

// ---------------------------------------------------------------- on the main screen
FeatureSideButtonInstance* LumoraEocTournamentFeatureButtonFactory::CreateInstance(Node& parent) {
    Node& button = parent.Add(assets_.Get().CreateTournamentFeatureButton());
    button.name = Id();
    return button.Find<LumoraEocTournamentFeatureButton>();
}

std::string LumoraEocTournamentTimer::CustomLabel() const { return L::Get("Finished"); }
}  // namespace tournaments

/*
 * Decides the machine's tier on the first call of GetTier, keeps it for the run and reports it to
 * analytics. A saved choice of the player wins over the tables of scores, those over the table of
 * models, and the high tier is the default. A new choice is saved and the game quits, so that the
 * next run starts with it. TieredPerformanceSystem reads the tables and puts the parts together.
 */
#include "DeviceTier.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "engine/files/roots.h"
#include "engine/host/host.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "persistence/device/ISystemInfo.h"

// The player's choice is saved under this key, so another key would lose the choices already
// saved.
void PersistableTier::Members(MemberList& m) { m("Tier", Tier); }

// ---------------------------------------------------------------- the event
DeviceTierSelectedEvent::DeviceTierSelectedEvent(const ::Tier& tier, std::string rawModel)
    : Tier(NameOfChoice(tier.CurrentTier)),
      RawModel(std::move(rawModel)),
      Passmark(tier.Passmark),
      MappingInfo(NameOfChoice(tier.MappingInfo)),
      DatabaseName(tier.DatabaseName),
      Threshold(Format("{0}, {1}", tier.LowerThreshold, tier.UpperThreshold)) {}

void DeviceTierSelectedEvent::Members(MemberList& m) {
    m("Tier", Tier);
    m("RawModel", RawModel);
    m("Passmark", Passmark, "The model's score");
    m("MappingInfo", MappingInfo, "How the tier was found");
    m("DatabaseName", DatabaseName);
    m("Threshold", Threshold);
}

void AddDeviceTierEvents(EventClasses& events) { events.Add<DeviceTierSelectedEvent>(); }

// ---------------------------------------------------------------- the decision
static Tier TierOfPlayer(TierType type) {
    return {type, DeviceToTierMappingInfo::UserMapping, 0, "UserSelected"};
}

DeviceTier::DeviceTier(IAnalytics& analytics, const ISystemInfo& systemInfo,
                       PassmarkTierSelector scores, FallbackTierSelector models,
                       ILocalStorageString& slot)
    : analytics_(analytics),
      systemInfo_(systemInfo),
      scores_(std::move(scores)),
      models_(std::move(models)),
      storage_(slot),
      chosen_(storage_.Load().Tier) {}

const Tier& DeviceTier::GetTier() const {
    if (tier_) return *tier_;
    const std::string rawModel = systemInfo_.GetModel();
    // Stored before the event is logged and raised, so a listener that calls GetTier gets this
    // result instead of starting a second decision.
    tier_ = Decide(rawModel);
    analytics_.LogEvent(DeviceTierSelectedEvent(*tier_, rawModel));
    TierChanged.Raise(*tier_);
    return *tier_;
}

// Unknown machines get the high tier. Few machines with a large display are in any table, and they
// all draw this game with ease.
Tier DeviceTier::Decide(const std::string& rawModel) const {
    // The selectors report None if they can't tell, and then the next source is asked. None is
    // never returned from here, and SetTierAndQuit relies on that.
    if (chosen_ != TierType::None) return TierOfPlayer(chosen_);
    if (Tier tier = scores_.SelectTier(rawModel); tier.CurrentTier != TierType::None) return tier;
    if (Tier tier = models_.SelectTier(rawModel); tier.CurrentTier != TierType::None) return tier;
    // The other fields keep their defaults, so this case shows as NoMapping with a score of -1.
    return {.CurrentTier = TierType::High};
}

void DeviceTier::SetTierAndQuit(TierType type) {
    // Compares with the tier of this run, whether it was chosen or found. Asking for High on a
    // machine that was found to be High therefore saves nothing. None never equals the current
    // tier, so a choice can always be forgotten.
    if (type == GetTier().CurrentTier) return;
    // Writes only if the choice differs from the saved one. tier_ stays as it is, so the tier
    // doesn't change under the running game.
    if (std::exchange(chosen_, type) != type) storage_.Save({type});
    analytics_.LogEvent(DeviceTierSelectedEvent(TierOfPlayer(type), systemInfo_.GetModel()));
    Host::Current().Quit();
}

// ---------------------------------------------------------------- composition
static std::vector<PassmarksDatabase> ReadScores(const TieredPerformanceConfig& configuration) {
    std::vector<PassmarksDatabase> databases;
    // The order matters, because the selector takes the first database that has a score for the
    // model. A table that can't be read is empty and is passed over.
    for (const PassmarkDatabaseConfiguration& one : configuration.GetAll())
        databases.emplace_back(ReadModelTable(fileRoots.content + "/DeviceScores", one.file), one);
    return databases;
}

TieredPerformanceSystem::TieredPerformanceSystem(
    IConfigGetter<TieredPerformanceConfig>& configuration, IAnalytics& analytics,
    ISystemInfo& systemInfo)
    : deviceTier(
          analytics, systemInfo, PassmarkTierSelector(ReadScores(*configuration.Get())),
          FallbackTierSelector(ReadModelTable(fileRoots.content, FallbackTierSelector::path)),
          slot_) {}

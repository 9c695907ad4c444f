#include "NightmaresCommands.h"

#include "VideoMatchLevels.h"
#include "VideoMatchLevelsAssets.h"
#include "VideoMatchLevelsDownloader.h"
#include "engine/host/host.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/next/ILevelInfoFetcher.h"

namespace {
NAMED_ENUM(DreamsSwitch, on, off)
}

// If the game was started with commands, dreams are off until a command turns them on. Otherwise
// "Level 60" might lead to a dream instead of that level.
NightmaresCommands::NightmaresCommands(const NightmaresCommandsServices& services)
    : services_(services) {
    if (Host::Current().IsUnattended()) services_.levels.GlobalEnable(false);
    const auto ids = [this] {
        std::vector<std::string> all;
        for (const VideoMatchLevel& level : services_.database.Get().levels)
            all.push_back(level.Id);
        return all;
    };
    services_.commands.Add("Nightmares.Print", "Prints the state of each dream",
                           [this] { Print(); });
    services_.commands.Add("Nightmares.Enable", "Turns dreams on or off for this run", {{"switch"}},
                           [this](DreamsSwitch wanted) { Enable(wanted == DreamsSwitch::on); });
    services_.commands.Add("Nightmares.Dream", "Plays this dream next, whatever the rules say",
                           {{"id", ids}}, [this](std::string id) { return Dream(std::move(id)); });
    services_.commands.Add("Nightmares.Without", "Removes one part from all dreams", {{"piece"}},
                           [this](DreamPart piece) {
                               services_.assets.RemovePart(piece);
                               services_.levels.ClearExcluded();
                               services_.nextLevel.UpdateContext();
                           });
}

void NightmaresCommands::Print() const {
    for (const VideoMatchLevel& level : services_.database.Get().levels) {
        const bool isHere = services_.downloader.IsAssetsDownloadedForLevelId(level.Id);
        const std::string_view state = services_.levels.StateOf(level);
        const bool counts = state == "due" || state == "later";
        PrintLine(Format("{0} {1}", level.Id, counts && !isHere ? "missing" : state));
    }
}

void NightmaresCommands::Enable(bool enabled) const {
    services_.levels.GlobalEnable(enabled);
    services_.nextLevel.UpdateContext();
}

Routine NightmaresCommands::Dream(std::string id) const {
    if (!services_.database.Get().Find(id)) {
        services_.commands.Fail(Format("There is no dream \"{0}\"", id));
        co_return;
    }
    EnumeratorResult<bool> isHere;
    co_yield services_.downloader.Download(id, isHere);
    if (!isHere) {
        services_.commands.Fail(Format("The dream \"{0}\" can't be downloaded", id));
        co_return;
    }
    services_.levels.GlobalEnable(true);
    services_.levels.ClearExcluded();
    services_.levels.SetAvailableLevelId(id);
    services_.nextLevel.UpdateContext();
}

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
NightmaresCommands::NightmaresCommands(const NightmaresCommandsServices& services) : s_(services) {
    if (Host::Current().RunsForCommands()) s_.levels.GlobalEnable(false);
    const auto ids = [this] {
        std::vector<std::string> all;
        for (const VideoMatchLevel& level : s_.database.Get().levels) all.push_back(level.Id);
        return all;
    };
    s_.commands.Add("Nightmares.Print", "Prints the state of each dream", [this] { Print(); });
    s_.commands.Add("Nightmares.Enable", "Turns dreams on or off for this run", {{"switch"}},
                    [this](DreamsSwitch wanted) { Enable(wanted == DreamsSwitch::on); });
    s_.commands.Add("Nightmares.Dream", "Plays this dream next, whatever the rules say",
                    {{"id", ids}}, [this](std::string id) { return Dream(std::move(id)); });
    s_.commands.Add("Nightmares.Without", "Removes one part from all dreams", {{"piece"}},
                    [this](DreamPiece piece) {
                        s_.assets.Withhold(piece);
                        s_.levels.ForgetSkippedDreams();
                        s_.nextLevel.UpdateContext();
                    });
}

void NightmaresCommands::Print() const {
    for (const VideoMatchLevel& level : s_.database.Get().levels) {
        const bool isHere = s_.downloader.IsAssetsDownloadedForLevelId(level.Id);
        const std::string_view state = s_.levels.StateOf(level);
        const bool counts = state == "due" || state == "later";
        PrintLine(Format("{0} {1}", level.Id, counts && !isHere ? "missing" : state));
    }
}

void NightmaresCommands::Enable(bool enabled) const {
    s_.levels.GlobalEnable(enabled);
    s_.nextLevel.UpdateContext();
}

Routine NightmaresCommands::Dream(std::string id) const {
    if (!s_.database.Get().Find(id)) {
        s_.commands.Fail(Format("There is no dream \"{0}\"", id));
        co_return;
    }
    EnumeratorResult<bool> isHere;
    co_yield s_.downloader.Download(id, isHere);
    if (!isHere) {
        s_.commands.Fail(Format("The dream \"{0}\" can't be downloaded", id));
        co_return;
    }
    s_.levels.GlobalEnable(true);
    s_.levels.ForgetSkippedDreams();
    s_.levels.SetAvailableLevelId(id);
    s_.nextLevel.UpdateContext();
}

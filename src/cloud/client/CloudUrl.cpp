#include "CloudUrl.h"

#include "engine/panels/panels.h"
#include "engine/web/game_service.h"
#include "foundation/console/commands.h"

void PersistableCloudUrlCache::SetCloudUrl(std::string cloudUrl) {
    if (cloudUrl == stored_.CloudUrl) return;
    stored_.CloudUrl = std::move(cloudUrl);
    storage_.Save(stored_);
}

std::string PersistableCloudUrlCache::ApplyOverride(std::string cloudUrl) const {
    return stored_.CloudUrl.empty() || gameService.isChosen ? cloudUrl : stored_.CloudUrl;
}

// Only accepts services on this machine, because requests contain data about the player.
static void StoreCloudUrl(Commands& commands, PersistableCloudUrlCache& changedUrl,
                          const std::string& address) {
    constexpr std::string_view start = "http://127.0.0.1:";
    if (!address.empty() && !address.starts_with(start))
        return commands.Fail("The service must be on this machine, such as " + std::string(start) +
                             "8000");
    changedUrl.SetCloudUrl(address.substr(0, address.find('/', start.size())));
}

CloudUrlDrawer::CloudUrlDrawer(Commands& commands, PersistableCloudUrlCache& changedUrl) {
    if (const std::string url = changedUrl.ApplyOverride(""); !url.empty())
        label_ = Panels::AddLabel({.text = "Current cloud url: " + url,
                                   .position = {0.05f, 0.2f},
                                   .shift = {0, 10},
                                   .fontSize = 16,
                                   .background = {0.2f, 0.2f, 0.2f, 0.5f}});
    commands.Add("Cloud.StoreUrl",
                 "Uses the service at this address from the next start on. Without an address, "
                 "uses the game's own service again",
                 {{"address"}}, [&](std::optional<std::string> address) {
                     StoreCloudUrl(commands, changedUrl, address.value_or(""));
                 });
}

#include "CloudUrl.h"

#include "engine/panels/panels.h"
#include "foundation/console/commands.h"

void PersistableCloudUrlCache::SetCloudUrl(std::string cloudUrl) {
    if (cloudUrl == stored_.CloudUrl) return;
    stored_.CloudUrl = std::move(cloudUrl);
    storage_.Save(stored_);
}

CloudUrlDrawer::CloudUrlDrawer(Commands& commands, PersistableCloudUrlCache& changedUrl) {
    if (const std::string& url = changedUrl.GetCloudUrl(); !url.empty())
        label_ = Panels::AddLabel({.text = "Current cloud url: " + url,
                                   .place = {0.05f, 0.2f},
                                   .shift = {0, 10},
                                   .letters = 16,
                                   .background = {0.2f, 0.2f, 0.2f, 0.5f}});
    commands.Add("Cloud.StoreUrl",
                 "From the next start on the game asks this service; without an address its own",
                 {{"address"}}, [&changedUrl](std::optional<std::string> address) {
                     changedUrl.SetCloudUrl(address.value_or(""));
                 });
}

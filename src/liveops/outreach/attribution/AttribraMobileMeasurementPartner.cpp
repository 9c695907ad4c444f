#include "AttribraMobileMeasurementPartner.h"

#include "foundation/log/log.h"
#include "foundation/text/links.h"
#include "persistence/device/ISystemInfo.h"

static constexpr LogCategory partnerLog{"AttribraMobileMeasurementPartner"};

std::optional<std::string> AttribraMobileMeasurementPartner::GetClickTrackingUrl(
    const std::string& gameId, const std::string& trackerToken, const AdvertisingInfo& info) const {
    return MakeUrl("service:/attribution/click", gameId, trackerToken, info);
}

std::optional<std::string> AttribraMobileMeasurementPartner::GetImpressionTrackingUrl(
    const std::string& gameId, const std::string& trackerToken, const AdvertisingInfo& info) const {
    return MakeUrl("service:/attribution/impression", gameId, trackerToken, info);
}

std::optional<std::string> AttribraMobileMeasurementPartner::MakeUrl(
    const char* host, const std::string& gameId, const std::string& trackerToken,
    const AdvertisingInfo& info) const {
    const std::size_t slash = trackerToken.find('/');
    if (trackerToken.empty()) {
        Log::Debug(partnerLog,
                   "Attribra track token was not configured for {0}. You need to go to Korvane "
                   "Dashboard and configure it.",
                   gameId);
        return {};
    }
    if (slash == trackerToken.npos || slash == 0 || slash + 1 == trackerToken.size()) {
        Log::Debug(partnerLog, "The track token of {0} must look like \"APP/LINK\"", gameId);
        return {};
    }
    const std::string_view link = std::string_view(trackerToken).substr(slash + 1);
    std::string url =
        Format("{0}/{1}/{2}?_smtype=3", host, UrlEncode(trackerToken.substr(0, slash)),
               UrlEncode(link.substr(0, link.find('/'))));
    const CampaignInfo campaign = info.Campaign.value_or(CampaignInfo());
    const OperatingSystemVersionNumber system = systemInfo_.GetOperatingSystemVersion();
    const std::pair<const char*, std::string> parameters[] = {
        {"pcn", gameId},
        {"pcid", campaign.ID},
        {"pscn", info.GroupContext},
        {"pcrn", campaign.CreativeName},
        {"p", systemInfo_.GetDeviceType()},
        {"ve", Format("{0}.{1}.{2}", system.major, system.minor, system.build)},
        {"aifa", systemInfo_.GetAdvertisingId()},
        {"cl", campaign.RequestId},
        {"pssid", systemInfo_.GetPackageName()},
        {"andi", systemInfo_.GetDeviceId()},
    };
    for (const auto& [name, value] : parameters)
        if (!value.empty()) url += Format("&{0}={1}", name, UrlEncode(value));
    return url;
}

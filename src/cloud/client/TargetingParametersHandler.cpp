#include "TargetingParametersHandler.h"

#include "engine/host/facts.h"
#include "engine/host/system_language.h"
#include "foundation/records/type_name.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/IInstallTime.h"

#include <stdexcept>

void TargetingParametersHandler::RegisterTargetingParametersProvider(
    const ITargetingParametersProvider& provider) {
    allProviders_.push_back(&provider);
}

Json TargetingParametersHandler::GetTargetingParameters() const {
    Json all = Json::Table({});
    for (const ITargetingParametersProvider* const provider : allProviders_) {
        const Json some = provider->GetAdditionalTargetingParameters();
        for (const auto& [key, value] : some.Members()) {
            if (all.Find(key)) throw std::invalid_argument("Key duplication when adding: " + key);
            all.Set(key, value);
        }
    }
    return all;
}

Json CloudTargetingParametersProvider::GetAdditionalTargetingParameters() const {
    return Json::Table({
        {"deviceLanguage", NameOfChoice(SystemLanguageOf(hostFacts.language, hostFacts.country))},
        {"secondsSinceInstall", installTime_.GetSecondsSinceFirstInstall()},
        {"localeCountryCode", systemInfo_.GetLocaleCountryCode()},
        {"currentLocale", systemInfo_.GetCurrentLocale()},
        {"deviceId", systemInfo_.GetDeviceId()},
    });
}

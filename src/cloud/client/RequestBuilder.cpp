#include "RequestBuilder.h"

#include "EndpointWildcardMatcher.h"
#include "cloud/requests/ICloudResponseEvents.h"
#include "foundation/files/hash.h"
#include "foundation/text/format.h"
#include "foundation/values/build_properties.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/device/VersionNumbers.h"
#include "persistence/store/IInstallId.h"

#include <algorithm>
#include <cstring>
#include <limits>
#include <stdexcept>

namespace {
void InsertNew(Json& table, std::string_view name, Json value) {
    if (table.Find(name))
        throw std::logic_error(Format("A request would have two values for \"{0}\"", name));
    table.Set(name, std::move(value));
}

// Leaves the game's own random numbers alone: their sequence mustn't depend on requests.
int NewClientNonce() {
    std::uint32_t bits = 0;
    std::memcpy(&bits, RandomBytes(sizeof bits).data(), sizeof bits);
    return int(bits % std::uint32_t(std::numeric_limits<int>::max()));
}
}  // namespace

void RequestBuilder::Register(const IContextDecorationProvider& provider) {
    contextProviders_.push_back(&provider);
}

void RequestBuilder::RegisterProvider(const IRequestMetaDataDecorator& decorator) {
    for (const std::string& pattern : decorator.GetEndPoints()) {
        auto known =
            std::ranges::find(decorators_, pattern, &decltype(decorators_)::value_type::first);
        if (known == decorators_.end()) known = decorators_.insert(known, {pattern, {}});
        known->second.push_back(&decorator);
    }
}

// The decorators of the first pattern that matches.
RequestBuilder::Decorators RequestBuilder::GetProviders(std::string_view endPoint) const {
    const auto found = std::ranges::find_if(decorators_, [&](const auto& row) {
        return EndpointWildcardMatcher::IsMatch(endPoint, row.first);
    });
    return found == decorators_.end() ? Decorators() : found->second;
}

// service/Callers.cpp finds the device by "deviceUid", and the user by "userId", which
// ContextUserIdDecorator adds. If these names differ, the service refuses the signatures, and the
// game signs the player out.
Json RequestBuilder::MakeContext() const {
    Json context = Json::Table({
        {"packageName", systemInfo_.GetPackageName()},
        {"versionCode", VersionNumbers::Parse(systemInfo_.GetVersionCode())},
        {"versionName", systemInfo_.GetVersionName()},
        {"deviceUid", systemInfo_.GetDeviceId()},
        {"buildId", buildProperties_.GetBuildId()},
    });
    if (const auto& installId = installId_.Get()) context.Set("installId", *installId);
    for (const IContextDecorationProvider* const provider : contextProviders_) {
        const std::string key = provider->GetKey(), value = provider->GetValue();
        if (!key.empty() && !value.empty()) InsertNew(context, key, value);
    }
    return context;
}

Json RequestBuilder::GetRequestBody(Json body, std::string_view endPoint) const {
    if (const std::string session = state_.GetNonceSession(); !session.empty())
        InsertNew(body, "nonceSession", session);
    InsertNew(body, "nonceValue", state_.GetNonceValue());
    InsertNew(body, "cnonce", NewClientNonce());

    Json context = MakeContext();
    if (const Json* const own = body.Find("context"))  // a context from the parameters
        for (const auto& [name, value] : own->Members()) InsertNew(context, name, value);
    body.Set("context", std::move(context));

    for (const IRequestMetaDataDecorator* const decorator : GetProviders(endPoint))
        body.Set(decorator->GetMetaDataKey(), decorator->GetMetaDataValue(endPoint));
    return body;
}

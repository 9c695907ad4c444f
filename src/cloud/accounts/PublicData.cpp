/*
 * Builds the table of published data from the player's settings, and reads the progress back out
 * of such a table in a profile.
 */
#include "PublicData.h"

#include "Profile.h"
#include "foundation/records/json_serializer.h"
#include "persistence/settings/SettingsSections.h"

Json PublicDataCreator::Create() const {
    Json data = Json::Table({});
    // Sections without published members are left out, so if none has any, the result is an empty
    // table.
    for (const auto& [section, object] : userSettings_.GetAllSettings())
        if (const auto& published = section.published; published.members)
            data.Set(published.key,
                     JsonSerializer::ToTree(*published.members, published.find(object.get())));
    return data;
}

int ProfileProgressProvider::GetProgress(const Profile& profile) const {
    const Json* const progression = profile.PublicData.Find("userProgression");
    if (!progression) return 0;
    // Data that can't be converted counts as a default PublicData.
    return JsonSerializer::HashtableToObject<MainProgressionModel::PublicData>(*progression)
        .value_or(MainProgressionModel::PublicData())
        .progress;
}

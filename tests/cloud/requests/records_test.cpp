/*
 * Compares the encoded JSON of half-filled request records with whole expected strings, and checks
 * that decoding keeps a missing list or record apart from an empty one.
 */
#include "cloud/requests/AbTestRecords.h"
#include "cloud/requests/DeviceRecords.h"
#include "cloud/requests/FeatureRecords.h"
#include "cloud/requests/ProfileRecords.h"
#include "cloud/requests/UserRecords.h"
#include "cloud/requests/UserSettingsRecords.h"
#include "foundation/records/json_serializer.h"

#include <gtest/gtest.h>

// If nothing is filled in, texts, tables and records are left out, but numbers, booleans and lists
// are sent.
TEST(CloudRecords, WriteMissingMembersInTheServicesFormat) {
    const struct {
        std::string written;
        // The text is compared as a whole, so the order of the keys counts too: friendIds comes
        // before displayName although only the name was set.
        const char* expected;
    } cases[] = {
        {JsonSerializer::Encode(FeaturesGetParameters()),
         R"({"acceptedVersions":null,"running":null})"},
        {JsonSerializer::Encode(FeaturesGetParameters{.Running = std::vector<std::string>()}),
         R"({"acceptedVersions":null,"running":[]})"},
        {JsonSerializer::Encode(CreateOrUpdateDeviceParameters{LocalDeviceInfoDTO{.Uid = "u"}}),
         R"({"device":{"uid":"u","pushEnabled":false}})"},
        {JsonSerializer::Encode(UserInformationDTO{.DisplayName = ""}),
         R"({"friendIds":null,"displayName":""})"},
        {JsonSerializer::Encode(UserSettingsParameters{UserSettingsDTO{
             .PrivateSettings = Json::Table({}), .PublicSettings = Json::Table({})}}),
         R"({"userSettings":{"privateSettings":{},"publicSettings":{},"version":0}})"},
        {JsonSerializer::Encode(CreateOrUpdateProfileParameters{.UserName = "Ada"}),
         R"({"userName":"Ada"})"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.written, c.expected);
}

// Decoding gives an optional list without a value both for a missing key and for null. Only []
// gives a list, which then has no elements.
TEST(CloudRecords, DistinguishMissingFromEmptyLists) {
    const auto testsIn = [](const char* text) {
        return JsonSerializer::Decode<AbTestsGetResult>(text)->Tests.has_value();
    };
    EXPECT_FALSE(testsIn("{}"));
    EXPECT_FALSE(testsIn(R"({"tests":null})"));
    EXPECT_TRUE(testsIn(R"({"tests":[]})"));
    // An empty object still decodes to a result, otherwise the arrow would have nothing to reach
    // into. Only the record inside it is missing.
    EXPECT_FALSE(JsonSerializer::Decode<UserSettingsResult>("{}")->UserSettings);
}

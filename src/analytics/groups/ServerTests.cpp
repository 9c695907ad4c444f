/*
 * Keeps the saved server tests in step with the metadata of each answer, and puts them into the
 * metadata of later requests. An answer is parsed, compared with the saved list through
 * ChangeUtility, and each difference is written to the state and then reported. The two providers
 * keep no list of their own: they read the same PersistableStateHandler whenever a value is asked
 * for, so a change from one answer shows in the next request.
 */
#include "ServerTests.h"

#include "ChangeUtility.h"
#include "PersistableStateHandler.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ICloudResponseEvents.h"
#include "foundation/records/json_serializer.h"

namespace {
// nullopt if the data can't be read, so that known tests stay as they are.
std::optional<std::vector<AbServerTest>> GetAbServerTests(const Json& metaData,
                                                          std::string_view endPoint) {
    std::vector<AbServerTest> tests;
    const Json* const sent = metaData.Find("abTests");
    // Without "abTests" the result is an empty list, not nullopt, so the caller still compares it
    // with the saved tests.
    if (!sent) return tests;
    const auto isTable = [](const Json& one) { return one.Is() == Json::Kind::Table; };
    // One entry that isn't a table rejects the whole list, as {} means nullopt here. An empty list
    // passes.
    if (sent->Is() != Json::Kind::List || !std::ranges::all_of(sent->Items(), isTable)) return {};
    tests = JsonSerializer::ArrayListToGenericList<AbServerTest>(*sent);
    // The provider for active server tests later selects by this field.
    for (AbServerTest& test : tests) test.EndPointUrl = endPoint;
    return tests;
}

// A missing text still gives a value, so AsSent keeps the key in its table.
Json OrNull(const std::optional<std::string>& text) { return text ? Json(*text) : Json(); }

// Only here, "assetbundle" is in lower case.
Json AsSent(const AbServerTest& test) {
    return Json::Table({{"testId", test.AbTestId},
                        {"groupId", test.AbTestGroupId},
                        {"publishId", test.PublishId},
                        {"config", OrNull(test.Config)},
                        {"assetbundle", OrNull(test.AssetBundle)},
                        {"scheduledFeature", OrNull(test.ScheduledFeature)}});
}
}  // namespace

// received_ is the last member, so both references are set before the handler can run, and the
// connection is destroyed first.
CloudMetaDataListener::CloudMetaDataListener(ICloudResponseEvents& responses,
                                             PersistableStateHandler& state,
                                             const ab_tests::AnalyticsReporter& reporter)
    : state_(state),
      reporter_(reporter),
      received_(responses.MetaDataReceived.Connect(
          [this](const Json& metaData, std::string_view endPoint) {
              ResponseMetaDataReceived(metaData, endPoint);
          })) {}

void CloudMetaDataListener::ResponseMetaDataReceived(const Json& metaData,
                                                     std::string_view endPoint) {
    const auto cloud = GetAbServerTests(metaData, endPoint);
    if (!cloud) return;
    // Held as a value and read before the loops, so that all three comparisons start from what was
    // saved before this answer.
    const auto stored = state_.GetReceivedAbServerTests();
    for (const AbServerTest& test : ChangeUtility::GetNewTests(stored, *cloud)) {
        state_.AddReceivedAbServerTest(test);
        reporter_.ReportReceived(test);
    }
    for (const AbServerTestChange& change : ChangeUtility::GetChangedTests(stored, *cloud)) {
        state_.UpdateAbServerTest(change.NewTest);
        reporter_.ReportGroupChanged(change);
    }
    // The endpoint goes along because *cloud covers this answer alone, while the saved list can
    // hold tests of other endpoints.
    for (const AbServerTest& test : ChangeUtility::GetEndedServerTests(stored, *cloud, endPoint)) {
        state_.RemoveReceivedAbServerTest(test);
        reporter_.ReportDeactivated(test);
    }
}

// ---------------------------------------------------------------- data for requests
ActiveServerAbTestRequestMetaDataProvider::ActiveServerAbTestRequestMetaDataProvider(
    IRequestMetaDataDecoratorRegistry& registry, const PersistableStateHandler& state)
    : state_(state) {
    registry.RegisterProvider(*this);
}

Json ActiveServerAbTestRequestMetaDataProvider::GetMetaDataValue(std::string_view endPoint) const {
    Json tests = Json::List({});
    // Compares the whole text, without wildcards. If nothing matches, the value is an empty list.
    for (const AbServerTest& test : state_.GetReceivedAbServerTests())
        if (test.EndPointUrl == endPoint) tests.Add(AsSent(test));
    return tests;
}

std::vector<std::string> ActiveServerAbTestRequestMetaDataProvider::GetEndPoints() const {
    return {"/game/*/scheduled-features/*", "/game/*/asset-bundles/*", "/game/*/configuration/*",
            "/game/*/features/*"};
}

ActiveAnyAbTestRequestMetaDataProvider::ActiveAnyAbTestRequestMetaDataProvider(
    IRequestMetaDataDecoratorRegistry& registry, const PersistableStateHandler& state)
    : state_(state) {
    registry.RegisterProvider(*this);
}

Json ActiveAnyAbTestRequestMetaDataProvider::GetMetaDataValue(std::string_view) const {
    Json tests = Json::List({});
    // Tests from GetActiveTests carry three keys, server tests all six of AsSent. The endpoint
    // plays no part.
    for (const AbTest& test : state_.GetActiveTests())
        tests.Add(Json::Table(
            {{"testId", test.Id}, {"groupId", test.Group.Id}, {"publishId", test.PublishId}}));
    for (const AbServerTest& test : state_.GetReceivedAbServerTests()) tests.Add(AsSent(test));
    return tests;
}

std::vector<std::string> ActiveAnyAbTestRequestMetaDataProvider::GetEndPoints() const {
    return {std::string(Endpoints::UserSupportConversationsSubmit.path)};
}

/*
 * Takes client A/B tests from the service's answer through to their end. A refresh compares the
 * answer with the saved lists of active and received tests, then tells the responder of each
 * affected test. A new test is first saved as received; ActivateTest moves it to the active list
 * and DeactivateTest takes it off again. Control groups are activated and ended here directly,
 * while for other groups the module decides when to call these two methods. The request factory
 * reads the same saved state, so the active list also determines which tests the next request
 * names as running.
 */
#include "AbTestModel.h"

#include "ChangeUtility.h"
#include "PersistableStateHandler.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ITargetingParametersHandler.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

// ---------------------------------------------------------------- listeners
void AbTestListenerRegistry::RegisterAbTestResponder(IAbTestListener& listener) {
    const std::string& type = listener.GetAbTestDefinition().GetTypeId();
    // A type id may have only one responder. FindResponderForTest stops at the first match, so a
    // second one would never be told about its tests.
    if (std::ranges::count(GetSupportedAbTestTypeIds(), type))
        throw std::invalid_argument(
            Format("AbTestResponder {0} is already registered!", SimpleNameOf(typeid(listener))));
    // Only the address is kept, so the listener must live as long as the registry is used.
    responders_.push_back(&listener);
}

IAbTestListener* AbTestListenerRegistry::FindResponderForTest(const AbTest& test) const {
    // A test belongs to the listener whose type id equals its DefinitionHash. The lambda names a
    // reference as its return type, because otherwise it would copy the string for each listener
    // compared.
    const auto found = std::ranges::find(responders_, test.DefinitionHash,
                                         [](const IAbTestListener* one) -> const std::string& {
                                             return one->GetAbTestDefinition().GetTypeId();
                                         });
    return found == responders_.end() ? nullptr : *found;
}

std::vector<std::string> AbTestListenerRegistry::GetSupportedAbTestTypeIds() const {
    std::vector<std::string> ids;
    for (const IAbTestListener* const one : responders_)
        ids.push_back(one->GetAbTestDefinition().GetTypeId());
    return ids;
}

// ---------------------------------------------------------------- requests
std::vector<std::string> AbTestRequestFactory::RunningIds() const {
    std::vector<std::string> ids;
    for (const AbTest& test : state_.GetActiveTests()) ids.push_back(test.Id);
    return ids;
}

CloudRequest<AbTestsGetResult> AbTestRequestFactory::GetAbTestsRequest() {
    // All three lists are read at this moment, so responders have to be registered before the
    // refresh for their types to be included.
    return requests_.Create(Endpoints::AbTestsGet,
                            {RunningIds(), listeners_.GetSupportedAbTestTypeIds(),
                             targetingParameters_.GetTargetingParameters()});
}

CloudRequest<AbTestsInfoResult> AbTestRequestFactory::GetAbTestsInfoRequest(
    std::vector<std::string> fields) {
    return requests_.Create(Endpoints::AbTestsInfo, {RunningIds(), std::move(fields)},
                            RequestPriority::Interactive);
}

static AbTest TestOf(const AbTestDTO& sent) {
    AbTest test{sent.Id, sent.PublishId, sent.DefinitionVersion, sent.DefinitionHash, {}};
    // Without a group in the answer, the test keeps the defaults: an empty group id, and not a
    // control group.
    if (sent.Group) test.Group = {sent.Group->Id, sent.Group->Control, sent.Group->Config};
    return test;
}

// ---------------------------------------------------------------- refresh
Routine AbTestModel::RefreshAbTests() {
    // Has to come before the request is built, otherwise the request would still name tests as
    // running that this build can't run.
    RemoveUnsupported();
    auto request = requestFactory_.GetAbTestsRequest();
    // The saved lists are read only after this wait, in HandleReceived, so a test that a module
    // activates in the meantime isn't mistaken for a new one.
    co_yield request.Execute();
    const auto& tests = request.GetResult().Tests;
    // A failed request or an answer without a list changes nothing. An empty list is different: it
    // goes on to HandleReceived, where all active tests count as ended.
    if (!request.GetResponse().WasSuccessful() || !tests) co_return;
    std::vector<AbTest> cloud;
    for (const AbTestDTO& sent : *tests) cloud.push_back(TestOf(sent));
    HandleReceived(std::move(cloud));
}

// Removes tests whose code was changed or removed by an update.
void AbTestModel::RemoveUnsupported() {
    for (const AbTest& test : state_.GetActiveTests()) {
        const IAbTestListener* const listener = listeners_.FindResponderForTest(test);
        // The versions must be equal. A test saved for version 2 is dropped when its definition is
        // now at version 3, just like a test without a responder. The listener isn't told; only
        // the state and analytics change.
        if (listener && listener->GetAbTestDefinition().GetVersion() == test.DefinitionVersion)
            continue;
        state_.RemoveActiveAbTest(test);
        reporter_.ReportDeactivatedNoLongerSupported(test);
    }
}

void AbTestModel::HandleReceived(std::vector<AbTest> cloud) {
    // Must come first. With two copies of a new control group test, the first would be activated
    // and the second would make ActivateTest throw.
    cloud = WithoutDuplicates(std::move(cloud));
    // Copies from before any change, as the steps below edit the saved lists. Example: with A and
    // B active, C received and B, C and D in the answer, C and D are processed, B is checked for a
    // new group and A ends.
    const auto active = state_.GetActiveTests(), received = state_.GetReceivedTests();
    // New means not active, so a received test that its module hasn't activated yet is offered to
    // it again on each refresh.
    for (const AbTest& test : ChangeUtility::GetNewTests(active, cloud)) ProcessReceivedTest(test);
    for (const AbTest& test : ChangeUtility::GetEndedTests(received, cloud))
        state_.RemoveReceivedAbTest(test);
    Change(ChangeUtility::GetChangedTests(active, cloud));
    for (const AbTest& test : ChangeUtility::GetEndedTests(active, cloud)) End(test);
}

std::vector<AbTest> AbTestModel::WithoutDuplicates(std::vector<AbTest> tests) const {
    std::vector<AbTest> unique;
    for (AbTest& test : tests) {
        // The first copy wins, and later ones are only reported, even if their group differs.
        if (ChangeUtility::HasTest(unique, test.Id))
            reporter_.ReportInvalidTest("ReceivedDuplicateAbTestFromServer", test,
                                        JsonSerializer::compact);
        else
            unique.push_back(std::move(test));
    }
    return unique;
}

void AbTestModel::ProcessReceivedTest(const AbTest& test) {
    // A test that is offered again is already in this list, so it is reported as received only
    // once. It is saved before it can be activated, because ActivateTest expects to find it here.
    if (!ChangeUtility::HasTest(state_.GetReceivedTests(), test.Id)) {
        reporter_.ReportReceived(test);
        state_.AddReceivedAbTest(test);
    }
    // A control group gets nothing different, so no module has to agree. This comes before the
    // lookup and doesn't need a responder.
    if (test.Group.IsControlGroup) return ActivateTest(test);
    if (IAbTestListener* const listener = listeners_.FindResponderForTest(test))
        return listener->TestReceived(test);
    reporter_.ReportInvalidTest("TestReceivedForNonSupportedResponder", test, 2);
}

void AbTestModel::Change(const std::vector<AbTestChange>& changes) {
    // All new groups are saved before any listener is called, so a listener that reads the active
    // tests sees none of the old groups.
    for (const AbTestChange& change : changes) state_.UpdateActivatedAbTest(change.NewTest);
    for (const AbTestChange& change : changes) {
        if (IAbTestListener* const listener = listeners_.FindResponderForTest(change.PreviousTest))
            listener->TestChanged(change);
        reporter_.ReportGroupChanged(change);
    }
}

void AbTestModel::End(const AbTest& test) {
    if (test.Group.IsControlGroup) return DeactivateTest(test);
    IAbTestListener* const listener = listeners_.FindResponderForTest(test);
    // This only asks the module to finish. The test stays in the active list until DeactivateTest
    // is called, so a later answer without it leads here again.
    if (listener && listener->IsTestActive()) listener->TestEnded(test);
}

// ---------------------------------------------------------------- called by modules
void AbTestModel::ActivateTest(const AbTest& test) {
    if (ChangeUtility::HasTest(state_.GetActiveTests(), test.Id))
        throw std::logic_error(
            Format("Trying to activate test {0} which is already activated!", test.Id));
    state_.AddActivatedAbTest(test);
    reporter_.ReportActivated(test);
    // A test that was never saved as received is activated all the same, but reported as an error.
    if (ChangeUtility::HasTest(state_.GetReceivedTests(), test.Id))
        state_.RemoveReceivedAbTest(test);
    else
        reporter_.ReportInvalidTest("activatedNonReceivedTest", test, 2);
}

void AbTestModel::DeactivateTest(const AbTest& test) {
    // Ending a test twice is a mistake of the caller, so a module must remember that it has
    // already ended its test.
    if (!ChangeUtility::HasTest(state_.GetActiveTests(), test.Id))
        throw std::logic_error(
            Format("Trying to deactivate test {0} which is not active!", test.Id));
    state_.RemoveActiveAbTest(test);
    reporter_.ReportDeactivated(test);
}

std::optional<AbTest> AbTestModel::GetTestForResponder(const IAbTestListener& listener) const {
    const auto active = state_.GetActiveTests();
    // Gives the first active test of the listener's type, as a copy. It can be a control group
    // test, which was activated without asking the listener, so the caller has to look at the
    // group.
    const auto found = std::ranges::find(active, listener.GetAbTestDefinition().GetTypeId(),
                                         &AbTest::DefinitionHash);
    return found == active.end() ? std::nullopt : std::optional(*found);
}

void AbTestModel::ReportTestConversionEvent(const AbTest& test, const IAbTestListener& listener) {
    reporter_.ReportConversion(test, listener.GetAbTestDefinition().GetConversionDescription());
}

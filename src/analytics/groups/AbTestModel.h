// Finds out which A/B tests are new, changed or over, and notifies the modules that implement them.
#pragma once
#include "AbTestEvents.h"
#include "IAbTestModel.h"
#include "cloud/requests/AbTestRecords.h"
#include "cloud/requests/IRequestFactory.h"

class PersistableStateHandler;
struct ITargetingParametersHandler;

// Links the type id of a definition to the module that implements it. The listeners aren't owned,
// and no two have the same type id.
class AbTestListenerRegistry {
public:
    void RegisterAbTestResponder(IAbTestListener& listener);
    IAbTestListener* FindResponderForTest(const AbTest& test) const;  // or null
    std::vector<std::string> GetSupportedAbTestTypeIds() const;

private:
    std::vector<IAbTestListener*> responders_;
};

// Builds requests from the current state. It keeps references and no copies, so tests and
// responders added after its construction are included in the next request.
class AbTestRequestFactory {
public:
    AbTestRequestFactory(const ITargetingParametersHandler& targetingParameters,
                         const PersistableStateHandler& state,
                         const AbTestListenerRegistry& listeners, IRequestFactory& requests)
        : targetingParameters_(targetingParameters),
          state_(state),
          listeners_(listeners),
          requests_(requests) {}

    CloudRequest<AbTestsGetResult> GetAbTestsRequest();
    // Requests details about the running tests, to show them.
    CloudRequest<AbTestsInfoResult> GetAbTestsInfoRequest(std::vector<std::string> fields);

private:
    std::vector<std::string> RunningIds() const;

    const ITargetingParametersHandler& targetingParameters_;
    const PersistableStateHandler& state_;
    const AbTestListenerRegistry& listeners_;
    IRequestFactory& requests_;
};

// Owns the registry and the request factory, but neither the state nor the reporter, which must
// outlive it.
class AbTestModel final : public IAbTestModel {
public:
    AbTestModel(PersistableStateHandler& state, const ITargetingParametersHandler& parameters,
                IRequestFactory& requests, const ab_tests::AnalyticsReporter& reporter)
        : state_(state),
          reporter_(reporter),
          requestFactory_(parameters, state, listeners_, requests) {}

    void RegisterAbTestResponder(IAbTestListener& listener) override {
        listeners_.RegisterAbTestResponder(listener);
    }
    Routine RefreshAbTests() override;
    // Throws if the test isn't active. Modules call it when they have finished with a test; the
    // model calls it itself for control groups.
    void DeactivateTest(const AbTest& test) override;
    // Throws if the test is already active. A listener may call it from TestReceived, as the test
    // has been saved as received by then.
    void ActivateTest(const AbTest& test) override;
    // Empty if no test of the listener's type is active, even if one has been received.
    std::optional<AbTest> GetTestForResponder(const IAbTestListener& listener) const override;
    void ReportTestConversionEvent(const AbTest& test, const IAbTestListener& listener) override;

private:
    void RemoveUnsupported();
    void HandleReceived(std::vector<AbTest> cloud);
    std::vector<AbTest> WithoutDuplicates(std::vector<AbTest> tests) const;
    void ProcessReceivedTest(const AbTest& test);
    void Change(const std::vector<AbTestChange>& changes);
    // Ends control groups at once, but leaves other tests active until their module deactivates
    // them.
    void End(const AbTest& test);

    PersistableStateHandler& state_;
    const ab_tests::AnalyticsReporter& reporter_;
    // The request factory keeps a reference to this member, so the model must stay where it was
    // built.
    AbTestListenerRegistry listeners_;
    AbTestRequestFactory requestFactory_;
};

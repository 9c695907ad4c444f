// How a module supports A/B tests, in which the service gives some players different settings for
// the module. The module defines the test and adds a listener:
//
//   struct FastLivesSettings {
//       int minutes = 30;
//       void Members(MemberList& m) { m("minutes", minutes); }
//   };
//   struct FastLives : AbTestDefinition<FastLivesSettings> { … };  // name, version, conversion
//   class FastLivesTest : public AbTestListener<FastLivesSettings> {
//       void TestReceived(const AbTest& test) override { model_.ActivateTest(test); }
//       …
//   };
//
// For players in the control group, the model itself activates and ends the test.
#pragma once
#include "AbTests.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/json_serializer.h"

struct IAbTestDefinition {
    virtual ~IAbTestDefinition() = default;
    // A digest of the version, the name and the settings' members, by which the game finds the
    // listener for a test.
    virtual const std::string& GetTypeId() const = 0;
    virtual int GetVersion() const = 0;
    virtual std::string GetDisplayName() const = 0;
    virtual std::string GetConversionDescription() const = 0;
};

struct IAbTestListener {
    virtual ~IAbTestListener() = default;
    // Called again with each refresh until the test is activated.
    virtual void TestReceived(const AbTest& test) = 0;
    virtual void TestEnded(const AbTest& test) = 0;  // must call DeactivateTest
    virtual void TestChanged(const AbTestChange& change) = 0;
    virtual const IAbTestDefinition& GetAbTestDefinition() const = 0;
    virtual bool IsTestActive() const = 0;
};

struct IAbTestModel {
    virtual ~IAbTestModel() = default;
    // The listener must live as long as the program. Throws if there's already one for this test.
    virtual void RegisterAbTestResponder(IAbTestListener& listener) = 0;
    virtual Routine RefreshAbTests() = 0;
    // DeactivateTest throws if the test isn't active, ActivateTest if it is.
    virtual void DeactivateTest(const AbTest& test) = 0;
    virtual void ActivateTest(const AbTest& test) = 0;
    virtual std::optional<AbTest> GetTestForResponder(const IAbTestListener& listener) const = 0;
    virtual void ReportTestConversionEvent(const AbTest& test, const IAbTestListener& listener) = 0;
};

// The digest of the version, the name, and the settings' members with their types. Changes the
// settings object.
std::string TypeIdOfTest(int version, const std::string& displayName, const MemberType& type,
                         void* settings);
// "ExampleMeta-amount-Int32-"
std::string DefinitionOfSettings(const MemberType& type, void* settings);

template <class T> class AbTestDefinition : public IAbTestDefinition {
public:
    const std::string& GetTypeId() const final {
        if (typeId_.empty()) {
            T settings;
            typeId_ = TypeIdOfTest(GetVersion(), GetDisplayName(), memberType<T>, &settings);
        }
        return typeId_;
    }

private:
    mutable std::string typeId_;
};

template <class T> class AbTestListener : public IAbTestListener {
public:
    AbTestListener(IAbTestModel& abTestModel, const AbTestDefinition<T>& definition)
        : abTestModel_(abTestModel), definition_(definition) {
        abTestModel.RegisterAbTestResponder(*this);
    }

    const IAbTestDefinition& GetAbTestDefinition() const override { return definition_; }
    bool IsTestActive() const override { return ActiveTest().has_value(); }
    // nullopt if the test isn't active.
    std::optional<T> GetMetaData() const {
        const auto test = ActiveTest();
        if (!test) return {};
        T settings;
        return JsonSerializer::ApplyHashtableToObject(settings, test->Group.MetaData);
    }
    void ReportTestConversionEvent() {
        const auto test = ActiveTest();
        if (!test)
            throw std::logic_error("Trying to report conversion for an Ab Test that is not active");
        abTestModel_.ReportTestConversionEvent(*test, *this);
    }

protected:
    IAbTestModel& abTestModel_;

private:
    std::optional<AbTest> ActiveTest() const { return abTestModel_.GetTestForResponder(*this); }

    const AbTestDefinition<T>& definition_;
};

// How a module lets itself be tested: some players get other settings of it, which the service
// deals. The module describes the test once and listens for it:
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
// Players of the control group are counted without the module's doing.
#pragma once
#include "AbTests.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/json_serializer.h"

struct IAbTestDefinition {
    virtual ~IAbTestDefinition() = default;
    // Follows from all the others and from the settings' members: the service knows the test by it.
    virtual const std::string& GetTypeId() const = 0;
    virtual int GetVersion() const = 0;
    virtual std::string GetDisplayName() const = 0;
    virtual std::string GetConversionDescription() const = 0;
};

struct IAbTestListener {
    virtual ~IAbTestListener() = default;
    // Comes again with each refresh until the test is activated.
    virtual void TestReceived(const AbTest& test) = 0;
    virtual void TestEnded(const AbTest& test) = 0;  // to be deactivated
    virtual void TestChanged(const AbTestChange& change) = 0;
    virtual const IAbTestDefinition& GetAbTestDefinition() const = 0;
    virtual bool IsTestActive() const = 0;
};

struct IAbTestModel {
    virtual ~IAbTestModel() = default;
    // It must live as long as the program. Two for one type of test are an error.
    virtual void RegisterAbTestResponder(IAbTestListener& listener) = 0;
    virtual Routine RefreshAbTests() = 0;
    // Errors: for one that isn't active, and for one that is.
    virtual void DeactivateTest(const AbTest& test) = 0;
    virtual void ActivateTest(const AbTest& test) = 0;
    virtual std::optional<AbTest> GetTestForResponder(const IAbTestListener& listener) const = 0;
    virtual void ReportTestConversionEvent(const AbTest& test, const IAbTestListener& listener) = 0;
};

// The digest of the version, the name and the members of the settings with their types. The object
// is used up.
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
    // None while the test isn't active.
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

// Works out the order in which composers can be built: if a composer lacks something, it's tried
// again later. This is for programs without a list of modules. The game has such a list, so only a
// sample command uses this class.
#pragma once
#include "Composers.h"

#include <span>
#include <stdexcept>
#include <string>

// Chooses the object that a composer gets, if several would fit:
//
//   configuration.ForComposer<TeaComposer>().GivenAbstraction<IKettle>().UseImplementor<Kettle>();
//   configuration.ForComposer<TeaComposer>().GivenType<Cup>().UseValue(first, second);
class InjectionConfiguration {
public:
    struct Choice {
        TypeId composer, type;
        void* value;  // exactly this object; if null, see the next two members
        // The object that was declared as this type, or else one that is of this class.
        TypeId declared;
        const std::type_info* implementation;
    };

    template <class Composer, class Abstraction> struct Implementor {
        InjectionConfiguration& configuration;
        template <class Implementation> void UseImplementor() const {
            static_assert(!std::is_abstract_v<Implementation>, "Pass the class that implements it");
            configuration.choices_.push_back({TypeId::Of<Composer>(), TypeId::Of<Abstraction>(),
                                              nullptr, TypeId::Of<Implementation>(),
                                              &typeid(Implementation)});
        }
    };
    template <class Composer, class T> struct Value {
        InjectionConfiguration& configuration;
        // If you pass several values, they go to the parameters of this type in order.
        void UseValue(std::same_as<T> auto&... values) const {
            (configuration.choices_.push_back(
                 {TypeId::Of<Composer>(), TypeId::Of<T>(), &values, TypeId::Of<T>(), nullptr}),
             ...);
        }
    };
    template <class Composer> struct ComposerScope {
        InjectionConfiguration& configuration;
        template <class Abstraction> Implementor<Composer, Abstraction> GivenAbstraction() const {
            static_assert(std::is_polymorphic_v<Abstraction>, "This type must be an interface");
            return {configuration};
        }
        template <class T> Value<Composer, T> GivenType() const { return {configuration}; }
    };
    template <class Composer> ComposerScope<Composer> ForComposer() { return {*this}; }

    // The choice for one of the parameters of this type, by index from 0. Null if there is none.
    const Choice* FindValue(TypeId composer, TypeId type, std::size_t index) const;
    const Choice* FindImplementation(TypeId composer, TypeId type, std::size_t index) const;

private:
    std::vector<Choice> choices_;
};

// A composer that couldn't be built, and the types that it lacks.
struct ComposerInfo {
    TypeId composer;
    std::vector<TypeId> missingArguments;
};

struct BootstrapException : std::runtime_error {
    explicit BootstrapException(std::span<const ComposerInfo> composers);
};

class AutomaticBootstrapper : public IAutomaticBootstrapper {
public:
    static constexpr int maxAttempts = 10'000;

    ~AutomaticBootstrapper() override;  // destroys what it has built, in reverse order

    void AddComposer(ComposerEntry composer) { composers_.push_back(std::move(composer)); }
    void AddBuildResult(BuildResult result);  // throws if there already is one of this type
    InjectionConfiguration& Configuration() { return configuration_; }

    std::vector<BuildResult> Boot(std::function<void(float)> onProgress) override;
    const std::vector<TypeId>& GetOrderAfterBuild() const { return buildOrder_; }

private:
    using Waiting = std::vector<const ComposerEntry*>;

    bool Attempt(const ComposerEntry& composer);
    void* Resolve(const ComposerEntry& composer, std::size_t parameter) const;
    void* FindOnlyImplementation(const ComposerEntry& composer, TypeId abstraction) const;
    const BuildResult* FindResult(TypeId type) const;
    std::vector<ComposerInfo> FindMissing(const Waiting& waiting) const;

    std::vector<ComposerEntry> composers_;
    InjectionConfiguration configuration_;
    std::vector<BuildResult> results_;
    std::vector<TypeId> buildOrder_;
    std::vector<ComposerEntry::Instance> built_;
};

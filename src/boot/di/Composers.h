// Describes a composer to the bootstrapper: what its constructor takes, and which objects it
// provides. Each composer has an entry in a table:
//
//   ComposerEntry::Of<TeaComposer, IKettle>(ComposerEntry::Provides(&TeaComposer::tea))
//   ComposerEntry::OfBuilder<KettleBuilder>(ComposerEntry::Provides<IKettle>(&KettleSystem::kettle))
//
// A builder creates a system with Build(), and the system's members are the results.
#pragma once
#include "IAutomaticBootstrapper.h"

#include <memory>
#include <utility>

struct ComposerEntry {
    struct Parameter {
        TypeId type;
        bool isInterface;  // if true, any object that implements it will do
    };
    struct Result {
        TypeId declared;
        std::function<BuildResult(void* container)> find;
    };
    struct Instance {
        // The container is the composer itself, or its system.
        std::shared_ptr<void> composer, container;
    };

    TypeId composer;
    std::vector<Parameter> parameters;
    std::vector<Result> results;
    Instance (*make)(void* const* arguments);

    // The member is an object, or any kind of pointer to one. It can also be requested as any of
    // these interfaces.
    template <class... Interfaces, class Container, class Member>
    static Result Provides(Member Container::* member) {
        using T = std::remove_pointer_t<decltype(PointerTo(std::declval<Member&>()))>;
        return {TypeId::Of<T>(), [member](void* container) {
                    return BuildResult::OfPointer<T, Interfaces...>(
                        PointerTo(static_cast<Container*>(container)->*member));
                }};
    }

    template <class Composer, class... Needs, class... Results>
    static ComposerEntry Of(Results... results) {
        return {TypeId::Of<Composer>(),
                {{TypeId::Of<Needs>(), std::is_polymorphic_v<Needs>}...},
                {std::move(results)...},
                [](void* const* arguments) -> Instance {
                    const std::shared_ptr<void> made = Make<Composer, Needs...>(arguments);
                    return {made, made};
                }};
    }
    template <class Builder, class... Needs, class... Results>
    static ComposerEntry OfBuilder(Results... results) {
        return {TypeId::Of<Builder>(),
                {{TypeId::Of<Needs>(), std::is_polymorphic_v<Needs>}...},
                {std::move(results)...},
                [](void* const* arguments) -> Instance {
                    const std::shared_ptr<Builder> made = Make<Builder, Needs...>(arguments);
                    return {made, std::shared_ptr(made->Build())};
                }};
    }

private:
    template <class Member> static auto* PointerTo(Member& member) {
        if constexpr (requires { member ? &*member : nullptr; })
            return member ? &*member : nullptr;
        else
            return &member;
    }
    template <class T, class... Needs> static std::shared_ptr<T> Make(void* const* arguments) {
        return [&]<std::size_t... I>(std::index_sequence<I...>) {
            return std::make_shared<T>(*static_cast<Needs*>(arguments[I])...);
        }(std::index_sequence_for<Needs...>());
    }
};

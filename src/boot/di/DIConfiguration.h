// Bindings define what constructors get if no module offers a type, or instead of what is offered:
//
//   di.ForAll().WhenInjecting<IRandom>().UseObject(std::make_shared<SeededRandom>(0));
//   di.For("InventorySystemBuilder").WhenInjecting<IAnalyticsDataProvider>()
//       .Use("InventoryAnalyticsDataProvider");
//
// An object wins over a list, and a list over a producer. Between two of the same kind, the one for
// a single consumer wins over the one for all.
#pragma once
#include "Container.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

struct TargetSpecification {
    // In order of precedence, because DIConfiguration::Find compares them.
    enum class Kind { Object, List, Producer } kind;
    std::shared_ptr<void> object;
    // Names of producers: the one to use, or all those whose services are in the list.
    std::vector<std::string> producers;

    TypeId listed = TypeId::Of<void>();
    std::shared_ptr<void> (*makeList)(const std::vector<void*>& services) = nullptr;
};

class DIConfiguration {
public:
    template <class T> struct Target {
        DIConfiguration& configuration;
        std::string consumer, label;

        // The object is kept until the last module has been destroyed.
        void UseObject(std::shared_ptr<T> object) const {
            Set({TargetSpecification::Kind::Object, std::move(object), {}});
        }

        // The object must outlive the modules.
        void UseObject(T& object) const {
            UseObject(std::shared_ptr<T>(std::shared_ptr<void>(), &object));
        }

        void Use(std::string producer) const {
            Set({TargetSpecification::Kind::Producer, {}, {std::move(producer)}});
        }

        // T is a vector of pointers, and each consumer gets a vector of its own.
        void UseInstancesOf(std::vector<std::string> producers) const {
            using Service = std::remove_pointer_t<typename T::value_type>;
            Set({TargetSpecification::Kind::List,
                 {},
                 std::move(producers),
                 TypeId::Of<Service>(),
                 [](const std::vector<void*>& services) -> std::shared_ptr<void> {
                     auto list = std::make_shared<T>();
                     for (void* one : services) list->push_back(static_cast<Service*>(one));
                     return list;
                 }});
        }

    private:
        void Set(TargetSpecification specification) const {
            configuration.Set({TypeId::Of<T>(), label}, consumer, std::move(specification));
        }
    };

    struct Consumer {
        DIConfiguration& configuration;
        std::string name;

        // With a label, the binding is only for needs that have the same label.
        template <class T> Target<T> WhenInjecting(std::string label = {}) const {
            return {configuration, name, std::move(label)};
        }
    };

    Consumer For(std::string producer) { return {*this, std::move(producer)}; }
    Consumer ForAll() { return {*this, {}}; }

    // Once a module that offers T is built, also builds all systems that need a T.
    template <class T> void ResolveDependantSystemsWhenResolving() {
        typesNeedingDependantSystems_.push_back(TypeId::Of<T>());
    }

    // For the resolver. The consumer is empty if the request comes from outside.
    const TargetSpecification* Find(const WantedInjection& wanted, std::string_view consumer) const;
    const std::vector<TypeId>& TypesNeedingDependantSystems() const {
        return typesNeedingDependantSystems_;
    }

private:
    struct Binding {
        std::string consumer, label;
        TargetSpecification specification;
    };

    void Set(const WantedInjection& wanted, const std::string& consumer,
             TargetSpecification specification);
    static const TargetSpecification* FindIn(const std::vector<Binding>& bindings,
                                             std::string_view consumer, std::string_view label);

    // Includes bindings that were replaced later, because modules may use their objects.
    std::map<TypeId, std::vector<Binding>, TypeId::Less> bindings_;
    std::vector<TypeId> typesNeedingDependantSystems_;
};

// What constructors get where nobody offers a thing, or where it shall be another one:
//
//   di.ForAll().WhenInjecting<IRandom>().UseObject(std::make_shared<SeededRandom>(0));
//   di.For("InventorySystemBuilder").WhenInjecting<IAnalyticsDataProvider>()
//       .Use("InventoryAnalyticsDataProvider");
//
// An object beats a list and a list beats a producer; of two of one kind, the one for a single
// consumer beats the one for all.
#pragma once
#include "Container.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

struct TargetSpecification {
    enum class Kind { Object, List, Producer } kind;
    std::shared_ptr<void> object;
    std::vector<std::string> producers;  // the one to use, or those whose services are listed

    TypeId listed = TypeId::Of<void>();
    std::shared_ptr<void> (*makeList)(const std::vector<void*>& services) = nullptr;
};

class DIConfiguration {
public:
    template <class T> struct Target {
        DIConfiguration& configuration;
        std::string consumer, label;

        // Kept until the last module has gone.
        void UseObject(std::shared_ptr<T> object) const {
            Set({TargetSpecification::Kind::Object, std::move(object), {}});
        }

        // Must outlive the modules.
        void UseObject(T& object) const {
            UseObject(std::shared_ptr<T>(std::shared_ptr<void>(), &object));
        }

        void Use(std::string producer) const {
            Set({TargetSpecification::Kind::Producer, {}, {std::move(producer)}});
        }

        // T is a vector of pointers, and each consumer gets one of its own.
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

        // With a label it's only for the need that carries it.
        template <class T> Target<T> WhenInjecting(std::string label = {}) const {
            return {configuration, name, std::move(label)};
        }
    };

    Consumer For(std::string producer) { return {*this, std::move(producer)}; }
    Consumer ForAll() { return {*this, {}}; }

    // Building what offers T then also builds each system that needs a T.
    template <class T> void ResolveDependantSystemsWhenResolving() {
        typesNeedingDependantSystems_.push_back(TypeId::Of<T>());
    }

    // For the resolver; without a consumer for a request from outside.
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

    // With those that later ones replaced: modules may hold their objects.
    std::map<TypeId, std::vector<Binding>, TypeId::Less> bindings_;
    std::vector<TypeId> typesNeedingDependantSystems_;
};

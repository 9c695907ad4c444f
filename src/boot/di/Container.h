// A module registers here what it builds, what it needs for that, and what it offers:
//
//   void RegisterLives(Container& c) {
//       c.Add<LivesSystem, IInventory, ITimers>("LivesSystemBuilder");  // built once
//       c.Provides("LivesSystemBuilder", &LivesSystem::lives);             // offers ILives
//       c.AddClass<NoAds>("NoAds").As<IAds>();                          // offers itself
//   }
//
// A constructor takes a reference to each thing that it needs, in this order. If several modules
// offer the same type, the only system among them wins. If there isn't exactly one system, requests
// for the type fail.
#pragma once
#include "TypeId.h"

#include <bit>
#include <concepts>
#include <cstddef>
#include <initializer_list>
#include <utility>

struct Producer;

template <std::size_t Size> struct InjectionLabel {
    consteval InjectionLabel(const char (&letters)[Size]) {
        for (std::size_t i = 0; i < Size; ++i) text[i] = letters[i];
    }
    char text[Size];
};

// Marks one of several needs of the same type, so that a binding can be for this one only:
// Labelled<ILocalStorageString, "seen">
template <class T, InjectionLabel label> struct Labelled;

struct WantedInjection {
    TypeId type;
    std::string_view label = {};
};

template <class T> struct Injection {
    using Type = T;
    static constexpr WantedInjection wanted{TypeId::Of<T>()};
};
template <class T, InjectionLabel label> struct Injection<Labelled<T, label>> {
    using Type = T;
    static constexpr WantedInjection wanted{TypeId::Of<T>(), label.text};
};

template <class T, class... Needs>
concept ConstructorTakes = requires(typename Injection<Needs>::Type&... needs) { new T(needs...); };

// How to create and destroy objects of one class.
struct ConstructingType {
    TypeId type;
    bool isSystem;
    void* (*construct)(void* const* needs);
    void (*destroy)(void* object);
};

// A service that an object offers, and how to find it there. "find" returns null if the member is
// empty.
struct ProducedType {
    TypeId type;
    void* (*find)(void* object, std::ptrdiff_t member);
    std::ptrdiff_t member;
};

class Container {
public:
    // Adds the system of a module. Call Provides() for each of its members that others can request.
    template <class System, class... Needs>
        requires ConstructorTakes<System, Needs...>
    void Add(std::string_view name) {
        AddProducer<System, Needs...>(name, true);
    }

    // Offers a member, which is a service or any kind of pointer to one. It's read once, after the
    // constructor has run. Others can request it by its declared type, and by each interface in an
    // As<…>() that follows.
    template <class System, class Service>
    auto Provides(std::string_view system, Service System::* member) {
        const Offer<MemberOf<System, Service>> offer{*this,
                                                     GetProducer(system, TypeId::Of<System>()),
                                                     std::bit_cast<std::ptrdiff_t>(member)};
        return offer.template As<typename MemberOf<System, Service>::Type>();
    }

    // Adds a plain class, which offers itself.
    template <class T, class... Needs>
        requires ConstructorTakes<T, Needs...>
    auto AddClass(std::string_view name) {
        return Offer<Itself<T>>{*this, AddProducer<T, Needs...>(name, false), 0};
    }

protected:
    ~Container() = default;

private:
    virtual Producer& AddProducer(std::string_view name, const ConstructingType& type,
                                  std::initializer_list<WantedInjection> needs) = 0;
    virtual Producer& GetProducer(std::string_view name, TypeId type) = 0;
    virtual void AddOutput(Producer& producer, const ProducedType& output) = 0;

    template <class T, class... Needs> Producer& AddProducer(std::string_view name, bool isSystem) {
        return AddProducer(name,
                           {TypeId::Of<T>(), isSystem, &Construct<T, Needs...>,
                            [](void* object) { delete static_cast<T*>(object); }},
                           {Injection<Needs>::wanted...});
    }

    template <class T, class... Needs> static void* Construct(void* const* needs) {
        return [&]<std::size_t... I>(std::index_sequence<I...>) {
            return new T(*static_cast<typename Injection<Needs>::Type*>(needs[I])...);
        }(std::index_sequence_for<Needs...>());
    }

    // Always casts from the object's own type, because one interface can't be cast to another.
    template <class Place> struct Offer {
        Container& container;
        Producer& producer;
        std::ptrdiff_t member;

        template <class... Interfaces>
            requires(std::convertible_to<typename Place::Type*, Interfaces*> && ...)
        const Offer& As() const {
            (container.AddOutput(
                 producer, {TypeId::Of<Interfaces>(), &Place::template Find<Interfaces>, member}),
             ...);
            return *this;
        }
    };

    template <class T> struct Itself {
        using Type = T;
        template <class Interface> static void* Find(void* object, std::ptrdiff_t) {
            return static_cast<Interface*>(static_cast<T*>(object));
        }
    };

    template <class System, class Service> struct MemberOf {
        static auto* In(void* system, std::ptrdiff_t member) {
            Service& service =
                static_cast<System*>(system)->*std::bit_cast<Service System::*>(member);
            if constexpr (requires { service ? &*service : nullptr; })
                return service ? &*service : nullptr;
            else
                return &service;
        }
        using Type = std::remove_pointer_t<decltype(In(nullptr, 0))>;
        template <class Interface> static void* Find(void* system, std::ptrdiff_t member) {
            return static_cast<Interface*>(In(system, member));
        }
    };
};

// A kind of piece: its id, its layer, what hits it, and the components that make it what it is.
#pragma once
#include "BoardLayer.h"
#include "HitType.h"
#include "PieceComponent.h"

#include <expected>
#include <vector>

class PieceDefinition {
public:
    using Components = std::vector<std::unique_ptr<PieceComponent>>;

    PieceDefinition() = default;
    explicit PieceDefinition(std::string id, Components components = {});

    std::string id;
    BoardLayer boardLayer = BoardLayer::Main;
    HitType hitFlags = HitType::None;
    bool multipleHitsPerScope = false;
    std::string readableName;

    void Members(MemberList& m);
    const std::string& ReadableName() const { return readableName.empty() ? id : readableName; }

    const Components& IterateComponents() const { return components_; }  // in the order of the file

    // T must be the component's own class, or an interface that FindComponentImplementing has
    // already searched for.
    template <class T> bool HasComponent() const { return found_[ClassNumber<T>()]; }

    template <class T> T* GetComponent() const {
        return HasComponent<T>()
                   ? static_cast<T*>(componentsByClass_[std::size_t(ClassNumber<T>())])
                   : nullptr;
    }

    // The first component that is or implements a T. The search is only done once.
    template <class T> T* FindComponentImplementing() const {
        const int number = ClassNumber<T>();
        if (!found_[number] && !missing_[number]) CacheComponent(number, Search<T>());
        return GetComponent<T>();
    }

    // The state of this class that a new piece gets; null if no component provides one.
    std::unique_ptr<RuntimeState> MakeInitialState(const StateClass& wanted) const;

    bool HasComponentWithID(int classNumber) const {
        return classNumber >= 0 && found_[classNumber];
    }

private:
    template <class T> void* Search() const {
        for (const auto& component : components_)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }

    void CacheComponent(int number, void* component) const;

    Components components_;
    mutable ClassBits found_, missing_;
    mutable std::vector<void*> componentsByClass_;  // the components found so far, by ClassNumber
};

// All definitions, as read from content/GameBoard/PieceDefinitions.json.
class PieceDefinitions {
public:
    PieceDefinitions() = default;
    explicit PieceDefinitions(std::vector<std::unique_ptr<PieceDefinition>> definitions)
        : definitions_(std::move(definitions)) {}

    static std::expected<PieceDefinitions, std::string> Read(std::string_view text);

    const PieceDefinition* Get(std::string_view id) const;
    const std::vector<std::unique_ptr<PieceDefinition>>& IterateDefinitions() const {
        return definitions_;
    }

private:
    std::vector<std::unique_ptr<PieceDefinition>> definitions_;
};

// Finds mistakes in scenes, such as names of people, animations, bones, effects, lights, views,
// pictures or films that don't exist.
#pragma once
#include "foundation/records/json_text.h"

#include <map>
#include <optional>
#include <set>

// What a member of a record can refer to.
enum class ReferenceKind {
    Person,
    Animation,
    Bone,
    Effect,
    Reveal,
    Light,
    View,
    Picture,
    Writer,
    Film,
    Subtitles,
    Sound,
    Music
};

class SceneNames {
public:
    explicit SceneNames(std::string sources) : sources_(std::move(sources)) {}

    // Returns the people in the order in which the scene names them, because players dress the
    // first one in a wardrobe scene. Adds an error with file and line for each unknown name.
    std::vector<std::string> FindPeople(const std::string& file, std::vector<std::string>& faults);

private:
    struct Person {
        std::set<std::string> animations, bones, boneGroups;
        std::string bonePrefix;  // the names of all bones begin with this
    };
    struct Scene {
        const std::string& file;
        std::vector<std::string>& errors;
        std::vector<std::string> people;
    };

    void Check(Scene& scene, JsonText::Entry record, const std::string& character);
    std::string FindError(ReferenceKind what, const std::string& name,
                          const std::string& character);
    bool HasPicture(const std::string& name) const;
    const Person* Find(const std::string& character);  // null if there is nobody with this name
    Person Read(const std::string& character) const;
    const std::set<std::string>& Reveals();
    const std::set<std::string>& GetLightNames();

    const std::string sources_;
    std::map<std::string, std::optional<Person>> people_;
    std::optional<std::set<std::string>> reveals_, lights_;
};

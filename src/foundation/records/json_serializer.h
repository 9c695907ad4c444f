#pragma once
#include "json.h"
#include "kinds.h"
#include "members.h"

#include <expected>
#include <vector>

// Converts records to text or to a tree, and back. A member that can't be read keeps its default
// value; the problem is added to "problems" with its path, or logged if there is no such list.
class JsonSerializer {
public:
    enum Reading { Lenient, Strict };  // Strict: the first such problem is returned as the error
    static constexpr int compact = -1;

    // Includes the object's class id, if it has one. With an indent, each value gets its own line.
    template <class T> static std::string Encode(const T& value, int indent = compact) {
        return Write(memberType<T>, &value, IdOf(value), indent);
    }

    template <class T>
    static std::expected<T, std::string> Decode(std::string_view text,
                                                std::vector<std::string>* problems = nullptr) {
        T value{};
        return Result(value, Read(text, memberType<T>, &value, problems));
    }

    template <class T>
    static std::expected<T, std::string> Decode(std::string_view text, Reading reading) {
        T value{};
        return Result(value, Read(text, memberType<T>, &value, nullptr, reading));
    }

    // The outermost object has no class id.
    template <class T> static Json ObjectToHashtable(const T& value) {
        return ToTree(memberType<T>, &value);
    }

    template <class T>
    static std::expected<T, std::string> HashtableToObject(const Json& tree,
                                                           Reading reading = Lenient) {
        T value{};
        return Result(value, Read(tree, memberType<T>, &value, reading));
    }

    // Members that aren't in the tree stay as they are.
    template <class T> static T& ApplyHashtableToObject(T& object, const Json& tree) {
        Apply(tree, memberType<T>, &object);
        return object;
    }

    template <class T> static Json GenericListToArrayList(const std::vector<T>& list) {
        return ToTree(memberType<std::vector<T>>, &list);
    }

    template <class T> static std::vector<T> ArrayListToGenericList(const Json& list) {
        std::vector<T> items;
        Apply(list, memberType<std::vector<T>>, &items);
        return items;
    }

    // Reads a value that may be one record or a list of them.
    template <class T> static std::vector<T> GetValuesAsIEnumerable(const Json& value) {
        std::vector<T> items;
        ApplyAsList(value, memberType<std::vector<T>>, &items);
        return items;
    }

    static std::string Write(const MemberType&, const void* value, std::string_view id = {},
                             int indent = compact);
    static Json ToTree(const MemberType&, const void* value);

    // The Read functions return why nothing could be read (if Strict, the first problem), or an
    // empty string.
    static std::string Read(std::string_view text, const MemberType&, void* value,
                            std::vector<std::string>* problems, Reading = Lenient);
    static std::string Read(const Json& tree, const MemberType&, void* value, Reading = Lenient);
    static void Apply(const Json& tree, const MemberType&, void* value);
    static void ApplyAsList(const Json& tree, const MemberType&, void* list);
    static void FromTree(const Json& tree, const MemberType&, void* value,
                         std::vector<std::string>& problems, void* context = nullptr);

private:
    template <class T> static std::string_view IdOf(const T& value) {
        if constexpr (std::is_polymorphic_v<T>) {
            const KindTable& kind = kindOf<T> ? *kindOf<T> : Kinds<T>::Table();
            return kind.FindId(typeid(value));
        }
        return {};
    }

    template <class T> static std::expected<T, std::string> Result(T& value, std::string problem) {
        if (problem.empty()) return std::move(value);
        return std::unexpected(std::move(problem));
    }
};

#include "foundation/log/metrics.h"
#include "json_serializer.h"
#include "json_sources.h"
#include "json_writer.h"
#include "type_name.h"
#include "unknown_kinds.h"

#include <cstring>
#include <stdexcept>

namespace {
std::int64_t LoadInteger(const MemberType& type, const void* member) {
    const auto loadAs = [&]<class T>(T number) {
        std::memcpy(&number, member, sizeof number);
        return std::int64_t(number);
    };
    switch (type.size) {
        case 1: return type.hasSign ? loadAs(std::int8_t()) : loadAs(std::uint8_t());
        case 2: return type.hasSign ? loadAs(std::int16_t()) : loadAs(std::uint16_t());
        case 4: return type.hasSign ? loadAs(std::int32_t()) : loadAs(std::uint32_t());
        default: return loadAs(std::int64_t());
    }
}

double LoadNumber(const MemberType& type, const void* member) {
    return type.size == sizeof(float) ? *static_cast<const float*>(member)
                                      : *static_cast<const double*>(member);
}

bool IsEmpty(const MemberType& type, void* member) {
    if (type.kind == MemberType::Raw)
        return static_cast<const Json*>(member)->Is() == Json::Kind::Null;
    if (type.kind != MemberType::Optional && type.kind != MemberType::Pointer) return false;
    bool empty = true;
    type.forEach(
        member, [](void* self, auto, void*) { *static_cast<bool*>(self) = false; }, &empty);
    return empty;
}

// Empty optional lists and maps are written as null. If they were missing, readers would keep the
// member's default, which may have items.
bool IsLeftOut(const MemberType& type, unsigned marks) {
    if (marks & Mark::WriteNull) return false;
    if (marks & Mark::LeaveOut) return true;
    return !type.elementType || (type.elementType->kind != MemberType::List &&
                                 type.elementType->kind != MemberType::Map);
}

class MemberWriter final : public MemberList {
public:
    explicit MemberWriter(int indent) : to(indent) {}

    void Write(const MemberType& type, void* value) {
        switch (type.kind) {
            case MemberType::Boolean: return to.Put(*static_cast<bool*>(value));
            case MemberType::Integer:
            case MemberType::Choice: return to.Put(LoadInteger(type, value));
            case MemberType::Number: return to.Put(LoadNumber(type, value));
            case MemberType::Text:
                return to.Put(std::string_view(*static_cast<std::string*>(value)));
            case MemberType::AsText: return to.Put(std::string_view(type.toText(value)));
            case MemberType::Raw: return to.Put(*static_cast<const Json*>(value));
            case MemberType::Record: return WriteRecord(type, value, {});
            case MemberType::List: return WriteGroup(type, value, '[', ']');
            case MemberType::Map: return WriteGroup(type, value, '{', '}');
            case MemberType::Optional:
            case MemberType::Pointer: return WriteHeld(type, value);
        }
    }

    // Also writes the id of the record's class, if it has one.
    void WriteRecord(const MemberType& type, void* record, std::string_view id) {
        const Metrics::Scope scope([&] { return "ObjectEncoder(" + NameOf(type) + ")"; });
        if (type.beforeWriting) type.beforeWriting(record);
        to.Open('{');
        if (!id.empty()) {
            to.Name("_type_");
            to.Put(id);
        }
        type.members(record, *this);
        to.Close('}');
    }

    JsonWriter to;

private:
    struct Holder {
        MemberWriter& writer;
        const MemberType& type;
    };

    void VisitMember(std::string_view name, void* member, const MemberType& type,
                     const MemberNote& note) override {
        const bool empty = IsEmpty(type, member);
        if (empty && IsLeftOut(type, note.marks)) return;
        if (type.kind == MemberType::Raw) Check(*static_cast<const Json*>(member));
        to.Name(name);
        Write(type, member);
    }

    static void Check(const Json& raw) {
        if (raw.Is() == Json::Kind::Null)
            throw std::logic_error("JotliteValue data cannot be null");
        if (raw.Is() != Json::Kind::List && raw.Is() != Json::Kind::Table)
            throw std::logic_error("JotliteValue expects data to be either ArrayList or Hashtable");
    }

    void WriteGroup(const MemberType& type, void* group, char open, char close) {
        const Metrics::Scope scope(
            [&] { return (open == '[' ? "ListEncoder(" : "DictEncoder(") + NameOf(type) + ")"; });
        Holder holder{*this, type};
        to.Open(open);
        type.forEach(
            group,
            [](void* self, std::string_view name, void* item) {
                auto& [writer, type] = *static_cast<Holder*>(self);
                if (type.kind == MemberType::Map)
                    writer.to.Name(name);
                else
                    writer.to.Item();
                writer.Write(*type.elementType, item);
            },
            &holder);
        to.Close(close);
    }

    void WriteHeld(const MemberType& type, void* pointer) {
        if (IsEmpty(type, pointer)) return to.Null();
        Holder holder{*this, type};
        type.forEach(
            pointer,
            [](void* self, std::string_view id, void* held) {
                auto& [writer, type] = *static_cast<Holder*>(self);
                const Json* const originalJson =
                    type.kind == MemberType::Pointer && id.empty()
                        ? FindOriginalJson(*type.elementType->type, held)
                        : nullptr;
                // An object of an unknown class is written as it was read.
                if (originalJson && originalJson->Is() != Json::Kind::Null)
                    writer.to.Put(*originalJson);
                else if (type.kind == MemberType::Pointer)
                    writer.WriteRecord(*type.elementType, held, id);
                else
                    writer.Write(*type.elementType, held);
            },
            &holder);
    }
};
}  // namespace

std::string JsonSerializer::Write(const MemberType& type, const void* value, std::string_view id,
                                  int indent) {
    const Metrics::Scope scope([&] { return "Encode(" + NameOf(type) + ")"; });
    MemberWriter writer(indent);
    void* const written = const_cast<void*>(value);
    if (type.kind == MemberType::Record)
        writer.WriteRecord(type, written, id);
    else
        writer.Write(type, written);
    return std::move(writer.to.out);
}

// Goes through text, so that numbers are the same as in a tree that was read from a document.
Json JsonSerializer::ToTree(const MemberType& type, const void* value) {
    const std::string text = Write(type, value);
    return JsonText::Parse(text).value().Top().Tree();
}

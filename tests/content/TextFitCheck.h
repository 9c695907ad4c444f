// Checks that letters, slips of paper and subtitles fit in all languages. Letters must also fit on
// the map's card, because there is no second page.
#pragma once
#include "engine/canvas/text.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "story/media/video/Subtitles.h"
#include "story/notes/NoteData.h"
#include "story/presentation/messages/StoryTextMessageActions.h"

#include <map>

class TextFitCheck {
public:
    void VisitData(const std::string& path, const MemberType& type, const void* record) {
        if (&type == &memberType<NotesCollection>) {
            for (const NoteData& note : static_cast<const NotesCollection*>(record)->notes) {
                Want(path, note.text, "Notes/NoteView", "Words");
                Want(path, note.text, map, "Completed/Letter");
                Want(path, note.signOffText, "Notes/NoteView", "SignOff");
                Want(path, note.signOffText, map, "Completed/Signed/SignOff");
            }
        } else if (&type == &memberType<CutsceneData>) {
            for (const ActionData* const one : static_cast<const CutsceneData*>(record)->Actions())
                if (auto* const slip = dynamic_cast<const StoryTextMessageActionData*>(one))
                    Want(path, slip->Text, "StoryTextMessages/StoryTextMessage", "Body");
        } else if (&type == &memberType<Subtitles>) {
            int number = 0;  // translations of subtitles depend on their position in the list
            for (const Subtitle& one : static_cast<const Subtitles*>(record)->subtitles)
                Want(path, one.text, "FullScreenVideo/FullScreenVideoView", "Subtitle",
                     Format("{0}_{1:D2}", path.substr(path.rfind('/') + 1), number++));
        }
    }

    // Call this after all content has been visited.
    std::vector<std::string> Faults(const std::string& content, const std::string& fonts) const {
        using Translations = std::map<std::string, std::string>;
        const NodeTree tree;
        Templates templates(ReadFilesBelow(content));
        Typesetter typesetter(fonts);
        std::vector<std::string> faults;
        for (const std::string& file : FileSystem::EnumerateFiles(
                 content + "/Languages", "*.json", FileSystem::PathMode::FullPath,
                 FileSystem::SearchOption::TopDirectoryOnly)) {
            const auto words =
                JsonSerializer::Decode<Translations>(FileSystem::ReadAllText(file).value_or(""));
            for (const Written& one : wanted_) {
                const auto found = words.value().find(one.context + one.text);
                std::string text = found == words.value().end() ? one.text : found->second;
                if (const std::size_t at = text.find("[L]"); at != text.npos)
                    text.replace(at, 3, "\n");
                if (!Fits(text, LabelOf(one, templates), typesetter))
                    faults.push_back(
                        Format("{0}: too long for {1}: \"{2}\"", one.path, one.templatePath, text));
            }
        }
        return faults;
    }

private:
    static constexpr const char* map = "StoryMap/StoryMapMainView";
    struct Written {
        std::string path, text, templatePath, label, context;
    };
    void Want(const std::string& path, std::string text, const char* templatePath,
              const char* label, std::string context = "") {
        wanted_.push_back({path, std::move(text), templatePath, label, std::move(context)});
    }

    // Switches on everything around the label, because otherwise it has no size.
    static const Text& LabelOf(const Written& one, Templates& templates) {
        Node* const label = templates.FindOriginal(one.templatePath)->FindNodes(one.label).at(0);
        for (Node* node = label; node; node = node->Parent()) node->SetActive(true);
        return *label->Find<Text>();
    }

    // Measures the text at its smallest size. Elements that grow with their text, such as slips,
    // may have three lines.
    static bool Fits(const std::string& text, const Text& label, Typesetter& typesetter) {
        const Rectangle& place = label.Owner().GetRectangle();
        const bool grows = place.GetPlacement().fitsContent[1];
        TextStyle style = label.Style();
        if (style.minSize > 0) style.size = style.minSize;
        style.minSize = 0;
        style.lines = 0;
        const auto lines = typesetter.Set(text, style, {place.Size().x, 0});
        if (grows) return lines->LineCount() <= 3;
        return lines->Size().y <= place.Size().y && lines->Size().x <= place.Size().x + 1;
    }

    std::vector<Written> wanted_;
};

/*
 * Makes the copy and moves it to the parent's layer; a TemplateError ends here, so callers only
 * have to handle null.
 */
#include "AddCopyOfTemplate.h"

#include "engine/node/templates.h"
#include "foundation/log/log.h"

#include <set>

Node* AddCopyOfTemplate(const std::string& path, Node& parent, const Json& values) {
    try {
        Node* const made = Templates::Current().Copy(path, parent, values);
        if (made) made->SetLayerRecursively(parent.layer);
        return made;
    } catch (const TemplateError& error) {
        // Shared by all boards until the program exits. The second value of insert is true only
        // for a new path.
        static std::set<std::string> told;
        if (told.insert(path).second) Log::Error(LogCategory{"Board"}, "{0}", error.what());
        return nullptr;
    }
}

/*
 * Looks up a template's original node. A TemplateError ends here as a log entry and a null result,
 * which callers must expect.
 */
#include "UIAsset.h"

#include "foundation/log/log.h"

Node* FindAssetNode(const std::string& path) {
    try {
        return Templates::Current().Original(path);
    } catch (const TemplateError& error) {
        Log::Error(LogCategory{"Toolkit"}, "{0}", error.what());
        return nullptr;
    }
}

/*
 * Reads the path of a template from text and, while content is being checked, reports a path whose
 * file can't be read.
 */
#include "template_path.h"

#include "engine/files/archive.h"
#include "foundation/text/format.h"

bool FromText(std::string_view text, TemplatePath& path, MemberList& list) {
    path = TemplatePath(ArchiveReadScope::PathOf(text, ".json"));
    const Templates* const templates = Templates::current_;
    if (templates && templates->isChecking_ && path && !templates->readFile_(path.Path()))
        list.ReportError(Format("there is no template \"{0}\"", text));
    return true;
}

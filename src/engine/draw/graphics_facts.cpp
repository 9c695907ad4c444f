#include "graphics_facts.h"

#include <epoxy/gl.h>

namespace {
std::string GetGlString(unsigned what) {
    const auto* const text = reinterpret_cast<const char*>(glGetString(what));
    return text ? text : "";
}

int GetGlInteger(unsigned what) {
    int number = 0;
    glGetIntegerv(what, &number);
    return number;
}

int Memory() {
    if (epoxy_has_gl_extension("GL_NVX_gpu_memory_info"))
        return GetGlInteger(GL_GPU_MEMORY_INFO_DEDICATED_VIDMEM_NVX) / 1024;
    return 0;
}
}  // namespace

GraphicsFacts GraphicsFacts::Query() {
    GraphicsFacts facts;
    facts.device = GetGlString(GL_RENDERER);
    facts.usesSoftwareRendering =
        facts.device.starts_with("llvmpipe") || facts.device.starts_with("softpipe");
    facts.losesTargets = epoxy_has_gl_extension("GL_NV_robustness_video_memory_purge");
    facts.version = epoxy_glsl_version() / 10;
    facts.memory = Memory();
    facts.textureSize = GetGlInteger(GL_MAX_TEXTURE_SIZE);
    facts.targets = GetGlInteger(GL_MAX_DRAW_BUFFERS);
    facts.hasEtc2 = epoxy_has_gl_extension("GL_ARB_ES3_compatibility");
    facts.hasAstc = epoxy_has_gl_extension("GL_KHR_texture_compression_astc_ldr");
    facts.hasDxt5 = epoxy_has_gl_extension("GL_EXT_texture_compression_s3tc");
    return facts;
}

# The parts of foundation/ that the tools for making content use. The preset "threads" builds them
# again without its check for data races: the tools' libraries aren't built for it, and would cause
# false alarms. Tools that contain no other rooms also need unchecked_linking. The others contain
# rooms that are checked.
add_library(tool_foundation INTERFACE)
set(unchecked_linking "")
if(CMAKE_CXX_FLAGS_DEBUG MATCHES "sanitize=thread")
    set(patterns text log time records values files)
    list(TRANSFORM patterns REPLACE "(.+)" "${CMAKE_SOURCE_DIR}/src/foundation/\\1/*.cpp")
    file(GLOB sources CONFIGURE_DEPENDS ${patterns})
    add_library(unchecked_foundation STATIC ${sources})
    set_target_properties(unchecked_foundation PROPERTIES UNITY_BUILD OFF)  # names may clash between rooms
    target_include_directories(unchecked_foundation PUBLIC ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(unchecked_foundation PRIVATE PkgConfig::libcrypto PkgConfig::zlib)
    target_compile_options(unchecked_foundation PUBLIC -fno-sanitize=thread)
    set(unchecked_linking -fno-sanitize=thread)
    target_link_libraries(tool_foundation INTERFACE unchecked_foundation)
else()
    target_link_libraries(tool_foundation INTERFACE foundation_files foundation_values)
endif()

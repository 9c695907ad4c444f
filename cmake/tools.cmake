# What the programs that make content stand on. The preset "threads" builds it for them once more, without its check:
# their libraries don't know of that and would all be told on. What is linked with nothing else takes unchecked_linking;
# other tools have checked rooms in them, too.
add_library(tool_foundation INTERFACE)
set(unchecked_linking "")
if(CMAKE_CXX_FLAGS_DEBUG MATCHES "sanitize=thread")
    set(patterns text log time records values files)
    list(TRANSFORM patterns REPLACE "(.+)" "${CMAKE_SOURCE_DIR}/src/foundation/\\1/*.cpp")
    file(GLOB sources CONFIGURE_DEPENDS ${patterns})
    add_library(unchecked_foundation STATIC ${sources})
    set_target_properties(unchecked_foundation PROPERTIES UNITY_BUILD OFF)  # names differ only within a room
    target_include_directories(unchecked_foundation PUBLIC ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(unchecked_foundation PRIVATE PkgConfig::libcrypto PkgConfig::zlib)
    target_compile_options(unchecked_foundation PUBLIC -fno-sanitize=thread)
    set(unchecked_linking -fno-sanitize=thread)
    target_link_libraries(tool_foundation INTERFACE unchecked_foundation)
else()
    target_link_libraries(tool_foundation INTERFACE foundation_files foundation_values)
endif()

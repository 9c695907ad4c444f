# Precompiles the system headers that nearly all sources need, which saves the compiler a third of
# its work. Only presets that compile several files at once use this. The preset "dev" doesn't, so
# it still reports missing includes.
#
# CMake's own precompiled headers contain the path of their folder, so ccache would miss in every
# other folder. These contain neither our paths nor a time.
set(precompiled_headers algorithm chrono expected filesystem functional map memory numeric optional ranges set string
                        unordered_map variant vector)

# A compiler rejects headers that were precompiled by another version, for example before an update
# of the system. The compiler's file has the date of its package, so this watches its folder
# instead, which changes when a package is installed.
file(REAL_PATH ${CMAKE_CXX_COMPILER} compiler)
cmake_path(GET compiler PARENT_PATH compiler_folder)

# Precompiles the headers for a target, and makes its sources use them.
#   OPTIONS  for all sources of the target, in addition to those of the preset
#   HEADERS  that these sources also need
function(game_precompiled target)
    cmake_parse_arguments(PARSE_ARGV 1 more "" "" "OPTIONS;HEADERS")
    if(NOT CMAKE_UNITY_BUILD OR CMAKE_CXX_FLAGS_DEBUG MATCHES "sanitize=thread")  # some tools are built without this sanitizer
        return()
    endif()
    string(MAKE_C_IDENTIFIER "precompiled${more_OPTIONS}${more_HEADERS}" name)
    set(file ${CMAKE_BINARY_DIR}/${name}.pch)
    if(NOT TARGET ${name})
        string(TOUPPER "${CMAKE_BUILD_TYPE}" configuration)
        separate_arguments(options UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${configuration}}")
        list(APPEND options ${CMAKE_CXX23_STANDARD_COMPILE_OPTION} ${more_OPTIONS})
        foreach(header ${precompiled_headers} ${more_HEADERS})
            list(APPEND options -include ${header})
        endforeach()
        add_custom_command(OUTPUT ${file}
                           COMMAND ${CMAKE_CXX_COMPILER} ${options} -fpch-instantiate-templates -Xclang -fno-pch-timestamp
                                   -MD -MQ ${file} -MF ${file}.d -o ${file}
                                   -x c++-header /usr/include/stdc-predef.h  # an input is needed; this always exists
                           DEPENDS ${compiler_folder} DEPFILE ${file}.d COMMENT "Precompiling system headers" VERBATIM)
        add_custom_target(${name} DEPENDS ${file})
    endif()
    add_dependencies(${target} ${name})
    target_compile_options(${target} PRIVATE "SHELL:-include-pch \"${file}\"")
endfunction()

# What nearly all sources need of the system's headers, read once for all: a third less work for the compiler. Only
# where it takes several files at a time; the preset "dev" still tells of includes that are missing.
#
# CMake's own precompiled headers name the folder in which they were made, so that ccache would miss in every other
# one. These hold neither a path of ours nor a time.
set(precompiled_headers algorithm chrono expected filesystem functional map memory numeric optional ranges set string
                        unordered_map variant vector)

# A compiler refuses what another one has read, also the one that an update of the system has replaced. Its file is as
# old as its package; its folder changes when that is installed.
file(REAL_PATH ${CMAKE_CXX_COMPILER} compiler)
cmake_path(GET compiler PARENT_PATH compiler_folder)

#   OPTIONS  with which all sources of the target are compiled, besides those of the preset
#   HEADERS  that these sources need too
function(game_precompiled target)
    cmake_parse_arguments(PARSE_ARGV 1 more "" "" "OPTIONS;HEADERS")
    if(NOT CMAKE_UNITY_BUILD OR CMAKE_CXX_FLAGS_DEBUG MATCHES "sanitize=thread")  # some tools are built without that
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
                                   -x c++-header /usr/include/stdc-predef.h  # there has to be one, and it's everywhere
                           DEPENDS ${compiler_folder} DEPFILE ${file}.d COMMENT "Reading the system's headers" VERBATIM)
        add_custom_target(${name} DEPENDS ${file})
    endif()
    add_dependencies(${target} ${name})
    target_compile_options(${target} PRIVATE "SHELL:-include-pch \"${file}\"")
endfunction()

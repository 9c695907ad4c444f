# The building blocks of the program. A room is a folder below src/ with a room.cmake that names
# the rooms it depends on:
#
#   game_module(LINKS board/model board/matching PACKAGES fmt)
#
# This builds a library from the sources in the folder. If tests/ has the same folder, its sources
# become a test program, such as "board_power_test". New files and rooms needn't be listed anywhere.
#   LINKS     other rooms whose classes this one uses, see docs/map.md. Rooms that link this one get
#             them too
#   PACKAGES  pkg-config packages that only this room's own sources use. tools/setup.sh must install
#             them, otherwise the build fails on new machines. If they're static or their headers
#             contain code, add them to game_licences in CMakeLists.txt
#   LIBRARIES other libraries, by CMake target
#   TESTS     rooms that only the tests need
#   REGISTERS adds a function with this name to the room. It calls the functions in the Register.cpp
#             files of this room and its LINKS

include(${CMAKE_CURRENT_LIST_DIR}/precompiled.cmake)
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
string(APPEND CMAKE_CXX_FLAGS " -pthread")  # some packages need it, and precompiled headers need the same flags

# Warnings that nearly always mean a mistake stop the build, because a warning is only shown once: a
# forgotten co_yield, return or break, a connection that isn't kept, a switch that lacks a new value,
# a view of a text that no longer exists, a variable without a value, and operators that lack
# parentheses, as in "if (a = b)". The preset "release" only warns, because players may have newer
# system headers, which could cause such warnings, too.
set(mistakes return-type unused-value implicit-fallthrough switch dangling uninitialized parentheses)
list(TRANSFORM mistakes PREPEND -Werror=)
add_compile_options("$<$<CONFIG:Debug>:${mistakes}>")

add_custom_target(tests)

function(game_module)
    cmake_parse_arguments(PARSE_ARGV 0 module "" "" "LINKS;PACKAGES;LIBRARIES;TESTS;REGISTERS")
    file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR}/src ${CMAKE_CURRENT_LIST_DIR})
    string(REPLACE "/" "_" name ${folder})
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.cpp)
    if(sources)
        add_library(${name} STATIC ${sources})
        set(visible PUBLIC)
        set(hidden PRIVATE)
    else()
        add_library(${name} INTERFACE)
        set(visible INTERFACE)
        set(hidden INTERFACE)
    endif()
    target_include_directories(${name} ${visible} ${CMAKE_SOURCE_DIR}/src)
    set(options "")
    if(CMAKE_BUILD_TYPE STREQUAL "Debug" AND folder MATCHES "^(board/|engine/(images|models|motion|node)$)")
        set(options -O1)  # because tests play the whole game
    endif()
    if(sources)
        target_compile_options(${name} PRIVATE ${options})
        game_precompiled(${name} OPTIONS ${options})
    endif()
    target_link_libraries(${name} ${visible} ${module_LIBRARIES})
    string(REPLACE ";" " " links "${folder};${module_LINKS}")
    set_property(GLOBAL APPEND PROPERTY game_rooms "${links}")
    foreach(link ${module_LINKS})
        string(REPLACE "/" "_" link ${link})
        target_link_libraries(${name} ${visible} ${link})
    endforeach()
    foreach(package ${module_PACKAGES})
        if(NOT TARGET PkgConfig::${package})
            pkg_check_modules(${package} REQUIRED IMPORTED_TARGET GLOBAL ${package})
        endif()
        target_link_libraries(${name} ${hidden} PkgConfig::${package})
    endforeach()
    if(module_REGISTERS)
        game_registrations(${name} ${module_REGISTERS} ${folder} ${module_LINKS})
    endif()
    game_tests(${folder} ${folder} ${module_TESTS})
endfunction()

# Generates the function for REGISTERS. When a Register.cpp changes, the build reads it again, so
# new functions in there are called without being listed.
function(game_registrations room function)
    set(files "")
    foreach(folder ${ARGN})
        # Doesn't use if(EXISTS), because on disks that ignore case, that would also find the
        # engine's register.cpp.
        file(GLOB file ${CMAKE_SOURCE_DIR}/src/${folder}/Register.cpp)
        list(APPEND files ${file})
    endforeach()
    set(script ${CMAKE_SOURCE_DIR}/cmake/registrations.cmake)
    set(source ${CMAKE_BINARY_DIR}/registrations/${function}.cpp)
    add_custom_command(OUTPUT ${source}
                       COMMAND ${CMAKE_COMMAND} -D NAME=${function} -D SOURCE=${source} -D "FILES=${files}" -P ${script}
                       DEPENDS ${files} ${script} COMMENT "Generating ${function}" VERBATIM)
    target_sources(${room} PRIVATE ${source})
endfunction()

# Builds a test program from the sources in tests/FOLDER, and links it with the given rooms.
function(game_tests folder)
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
    if(NOT sources)
        return()
    endif()
    string(REPLACE "/" "_" name ${folder}_test)
    add_executable(${name} EXCLUDE_FROM_ALL ${sources})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    target_compile_definitions(${name} PRIVATE SOURCE_FOLDER="${CMAKE_SOURCE_DIR}"
                               CONTENT_FOLDER="${CMAKE_BINARY_DIR}/content")
    target_link_libraries(${name} PRIVATE gtest_main gtest Threads::Threads)
    game_precompiled(${name} HEADERS gtest/gtest.h)
    foreach(link ${ARGN})
        string(REPLACE "/" "_" link ${link})
        target_link_libraries(${name} PRIVATE ${link})
    endforeach()
    add_dependencies(tests ${name})
    if(NOT folder MATCHES "^foundation/")
        add_dependencies(${name} pictures sound_files shape_files)
    endif()
    set(environment "LC_ALL=C.UTF-8;SDL_VIDEODRIVER=offscreen;SDL_AUDIODRIVER=dummy")
    if(NOT folder STREQUAL "boot/start")
        add_test(NAME ${folder} COMMAND ${name})
        set_tests_properties(${folder} PROPERTIES ENVIRONMENT "${environment}")
        return()
    endif()
    # These tests play the whole game and take longest, so they start first, and run in parallel.
    set(shards 24)
    foreach(shard RANGE 1 ${shards})
        math(EXPR index "${shard} - 1")
        add_test(NAME ${folder}/${shard} COMMAND ${name})
        set_tests_properties(${folder}/${shard} PROPERTIES COST 100 ENVIRONMENT
                             "${environment};GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${index}")
    endforeach()
endfunction()

# Builds benchmark programs, such as "foundation_records_bench" from bench/foundation/records.cpp.
# Parts that have to be compiled on their own are next to it in records_*.cpp. Use the preset
# "release".
add_custom_target(benchmarks)

function(game_benchmarks)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/bench ${CMAKE_SOURCE_DIR}/bench/*/*.cpp)
    # The target "tests" also compiles the benchmarks, to notice at once if a change breaks them.
    list(TRANSFORM files PREPEND ${CMAKE_SOURCE_DIR}/bench/ OUTPUT_VARIABLE sources)
    add_library(compiled_benchmarks OBJECT EXCLUDE_FROM_ALL ${sources})
    set_target_properties(compiled_benchmarks PROPERTIES UNITY_BUILD OFF)
    target_include_directories(compiled_benchmarks PRIVATE ${CMAKE_SOURCE_DIR}/bench)
    target_compile_definitions(compiled_benchmarks PRIVATE CONTENT_FOLDER="${CMAKE_BINARY_DIR}/content")
    target_link_libraries(compiled_benchmarks PRIVATE boot_start PkgConfig::epoxy PkgConfig::sdl2 PkgConfig::bullet)
    add_dependencies(tests compiled_benchmarks)
    foreach(file ${files})
        string(REGEX REPLACE "\\.cpp$" "" path ${file})
        if(path MATCHES "_[^/]*$")
            continue()
        endif()
        string(REPLACE "/" "_" name ${path}_bench)
        file(GLOB parts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/bench/${path}_*.cpp)
        add_executable(${name} EXCLUDE_FROM_ALL ${CMAKE_SOURCE_DIR}/bench/${file} ${parts} ${CMAKE_SOURCE_DIR}/bench/ratios.cpp)
        target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/bench)
        target_compile_definitions(${name} PRIVATE CONTENT_FOLDER="${CMAKE_BINARY_DIR}/content")
        target_link_libraries(${name} PRIVATE boot_start benchmark Threads::Threads PkgConfig::epoxy PkgConfig::sdl2 PkgConfig::bullet)
        add_dependencies(${name} pictures sound_files shape_files languages event_definitions packed_content)
        add_dependencies(benchmarks ${name})
    endforeach()
endfunction()

# Adds all rooms of the program, see cmake/modules.cmake. Their room.cmake files can use the list of
# all rooms, which contains names such as "board/power".
file(GLOB_RECURSE rooms CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_CURRENT_LIST_DIR}/room.cmake)
list(TRANSFORM rooms REPLACE "/room\\.cmake$" "")
foreach(room ${rooms})
    include(${CMAKE_CURRENT_LIST_DIR}/${room}/room.cmake)
endforeach()

# One source with all headers, which ./check compiles. If two headers define different types with
# the same name, the compiler reports it here, even if no other source includes both.
file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_CURRENT_LIST_DIR}/*.h)
list(TRANSFORM headers REPLACE "(.+)" "#include \"\\1\"")
list(JOIN headers "\n" headers)
set(source ${CMAKE_BINARY_DIR}/all_headers.cpp)
file(CONFIGURE OUTPUT ${source} CONTENT "@headers@\n" @ONLY)
separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS}")
add_custom_command(OUTPUT ${source}.read
                   COMMAND ${CMAKE_CXX_COMPILER} -std=c++${CMAKE_CXX_STANDARD} ${flags} -I${CMAKE_CURRENT_LIST_DIR} -I${CMAKE_SOURCE_DIR}
                           -fsyntax-only -MD -MF ${source}.d -MQ ${source}.read ${source}
                   COMMAND ${CMAKE_COMMAND} -E touch ${source}.read
                   DEPENDS ${source} DEPFILE ${source}.d COMMENT "Reading all headers as one source" VERBATIM)
add_custom_target(all_headers DEPENDS ${source}.read)
add_dependencies(tests all_headers)

# Tests and benchmarks that don't belong to a single room.
game_tests(content board/game boot/start)

game_benchmarks()
# Clang rejects this library's header in newer versions of C++.
set_source_files_properties(bench/foundation/records_rapidjson.cpp PROPERTIES COMPILE_OPTIONS "-std=c++17;-fdelayed-template-parsing")

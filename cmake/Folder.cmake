# Every folder of the house is one library and, where it has a folder tests/, one test program:
#
#   pyxa_folder(engine/scene USES engine/base)
#
# USES names the folders whose headers it may include; whoever uses this folder gets them too.
# LIBRARIES names what it links from outside. New files need no entry here.
# A folder that holds two libraries names each (AS) and takes only the files whose names match (ONLY, EXCEPT).
# tests/ is built with the sanitizers (preset "check"); proofs/ holds long calculations such as
# the machines' returns, which need the optimised build (preset "play"). What only they need stands under TESTS_USE.
# SIDE_BY_SIDE says in how many processes tests and proofs run.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

option(PYXA_SANITIZE "Build the tests, with the address and undefined-behaviour sanitizers" OFF)

find_program(CCACHE ccache)
if(CCACHE)
    # Whoever goes back to an earlier state finds it compiled.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()

# No fused operations anywhere: a machine's pay must not depend on the processor.
add_compile_options(-pthread "SHELL:-Xclang -fno-pch-timestamp" -Wall -Wextra -Wpedantic -Wsuggest-override -Werror -Wno-unused-parameter -Wno-missing-designated-field-initializers -Wno-deprecated-declarations -ffp-contract=off)
add_link_options(-fuse-ld=lld)
if(CMAKE_SYSTEM_PROCESSOR STREQUAL "x86_64")
    add_compile_options(-march=x86-64-v2)
endif()
if(PYXA_SANITIZE)
    # Null pointers and what lies outside an object, the address sanitizer finds as well. These checks, and the one for
    # alignment, would take a tenth of the build. Who reads an empty optional, or beyond the end of a vector, is told by
    # the standard library.
    add_compile_options(-D_GLIBCXX_ASSERTIONS -fsanitize=address,undefined -fno-sanitize=null,alignment,object-size -fno-sanitize-recover=undefined -fno-omit-frame-pointer -gline-tables-only)
    add_link_options(-fsanitize=address,undefined)
endif()

# What nearly every file includes is read once for all of them, which saves a good third of their time.
add_library(standard OBJECT ${CMAKE_SOURCE_DIR}/cmake/Standard.cpp)
target_precompile_headers(standard PRIVATE <algorithm> <array> <atomic> <chrono> <cmath> <coroutine> <cstdint> <deque>
    <filesystem> <functional> <map> <memory> <mutex> <optional> <ranges> <set> <span> <stdexcept> <string> <string_view>
    <typeindex> <unordered_map> <utility> <vector>)

# Eight files of a folder are compiled as one, which halves what all of them cost; with sanitizers, which take their time
# for each, sixteen. So no two of them may give one name to different things, not even in an unnamed namespace
# (CMAKE_UNITY_BUILD in CMakePresets.json).

function(pyxa_target_name OUT FOLDER)
    string(REPLACE "/" "_" NAME ${FOLDER})
    set(${OUT} ${NAME} PARENT_SCOPE)
endfunction()

function(pyxa_folder FOLDER)
    cmake_parse_arguments(ARG "" "AS;ONLY;EXCEPT;SIDE_BY_SIDE" "USES;LIBRARIES;TESTS_USE" ${ARGN})
    pyxa_target_name(TARGET ${FOLDER})
    if(ARG_AS)
        set(TARGET ${ARG_AS})
    endif()
    set(ROOT ${CMAKE_SOURCE_DIR}/${FOLDER})
    get_property(EARLIER GLOBAL PROPERTY PYXA_FOLDERS)
    set_property(GLOBAL APPEND PROPERTY PYXA_FOLDERS ${FOLDER})
    set_property(GLOBAL APPEND PROPERTY PYXA_USES_${FOLDER} "${ARG_USES}")
    set_property(GLOBAL APPEND PROPERTY PYXA_TESTS_USE_${FOLDER} "${ARG_TESTS_USE}")

    file(GLOB_RECURSE SOURCES CONFIGURE_DEPENDS ${ROOT}/*.cpp)
    list(FILTER SOURCES EXCLUDE REGEX "/(tests|proofs|benchmarks)/")
    if(ARG_ONLY)
        list(FILTER SOURCES INCLUDE REGEX "/[^/]*(${ARG_ONLY})[^/]*$")
    endif()
    if(ARG_EXCEPT)
        list(FILTER SOURCES EXCLUDE REGEX "/[^/]*(${ARG_EXCEPT})[^/]*$")
    endif()
    # A folder inside this one that is a target of its own keeps its sources.
    get_property(FOLDERS GLOBAL PROPERTY PYXA_FOLDERS)
    foreach(OTHER ${FOLDERS})
        if(OTHER MATCHES "^${FOLDER}/.")
            list(FILTER SOURCES EXCLUDE REGEX "^${CMAKE_SOURCE_DIR}/${OTHER}/")
        endif()
    endforeach()

    if(SOURCES)
        add_library(${TARGET} STATIC ${SOURCES})
        set(SCOPE PUBLIC)
        if(NOT FOLDER STREQUAL "slots/machines")  # which read more than that in advance
            target_precompile_headers(${TARGET} REUSE_FROM standard)
        endif()
    else()
        add_library(${TARGET} INTERFACE)
        set(SCOPE INTERFACE)
    endif()
    target_include_directories(${TARGET} ${SCOPE} ${CMAKE_SOURCE_DIR})
    foreach(USED ${ARG_USES})
        pyxa_target_name(USED_TARGET ${USED})
        target_link_libraries(${TARGET} ${SCOPE} ${USED_TARGET})
    endforeach()
    target_link_libraries(${TARGET} ${SCOPE} ${ARG_LIBRARIES})

    # The tests of a folder with two libraries belong to the first.
    if(FOLDER IN_LIST EARLIER)
        return()
    endif()
    if(NOT ARG_SIDE_BY_SIDE)
        set(ARG_SIDE_BY_SIDE 1)
    endif()
    if(PYXA_SANITIZE)
        pyxa_tests(${TARGET} ${ROOT}/tests "" ${ARG_SIDE_BY_SIDE} ${ARG_TESTS_USE})
    else()
        pyxa_tests(${TARGET} ${ROOT}/proofs _proofs ${ARG_SIDE_BY_SIDE} ${ARG_TESTS_USE})
        file(GLOB BENCHMARKS CONFIGURE_DEPENDS ${ROOT}/benchmarks/*.cpp)
        if(BENCHMARKS)
            add_executable(${TARGET}_benchmark ${BENCHMARKS})
            target_link_libraries(${TARGET}_benchmark PRIVATE ${TARGET} benchmark::benchmark_main)
            foreach(USED ${ARG_TESTS_USE})
                pyxa_target_name(USED_TARGET ${USED})
                target_link_libraries(${TARGET}_benchmark PRIVATE ${USED_TARGET})
            endforeach()
        endif()
    endif()
endfunction()

function(pyxa_tests TARGET ROOT SUFFIX PROCESSES)
    file(GLOB_RECURSE TESTS CONFIGURE_DEPENDS ${ROOT}/*.cpp)
    if(TESTS)
        add_executable(${TARGET}${SUFFIX}_test ${TESTS})
        target_link_libraries(${TARGET}${SUFFIX}_test PRIVATE ${TARGET} engine_testing)
        target_precompile_headers(${TARGET}${SUFFIX}_test REUSE_FROM standard)
        foreach(USED ${ARGN})
            pyxa_target_name(USED_TARGET ${USED})
            target_link_libraries(${TARGET}${SUFFIX}_test PRIVATE ${USED_TARGET})
        endforeach()
        foreach(PROCESS RANGE 1 ${PROCESSES})
            set(NAME ${TARGET}${SUFFIX})
            set(COST 0)
            if(PROCESSES GREATER 1)
                string(APPEND NAME -${PROCESS})
                set(COST 1)  # begins before those that take a moment
            endif()
            math(EXPR INDEX "${PROCESS} - 1")
            add_test(NAME ${NAME} COMMAND ${TARGET}${SUFFIX}_test WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
            set_tests_properties(${NAME} PROPERTIES TIMEOUT 1800 COST ${COST} ENVIRONMENT
                "GTEST_TOTAL_SHARDS=${PROCESSES};GTEST_SHARD_INDEX=${INDEX}")
        endforeach()
    endif()
endfunction()

# Writes down which folder may include which, for cmake/CheckIncludes.cmake.
function(pyxa_write_folders)
    get_property(FOLDERS GLOBAL PROPERTY PYXA_FOLDERS)
    set(TEXT "set(FOLDERS ${FOLDERS})\n")
    foreach(FOLDER ${FOLDERS})
        get_property(USES GLOBAL PROPERTY PYXA_USES_${FOLDER})
        get_property(TESTS_USE GLOBAL PROPERTY PYXA_TESTS_USE_${FOLDER})
        string(APPEND TEXT "set(\"USES_${FOLDER}\" ${USES})\nset(\"TESTS_USE_${FOLDER}\" ${TESTS_USE})\n")
    endforeach()
    file(WRITE ${CMAKE_BINARY_DIR}/folders.cmake "${TEXT}")
endfunction()
cmake_language(DEFER DIRECTORY ${CMAKE_SOURCE_DIR} CALL pyxa_write_folders)

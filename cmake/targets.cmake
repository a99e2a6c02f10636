# The kinds of target in this project. Sources are found by folder, so a new file needs no entry anywhere.

# thornwake_library(NAME [USES libraries that its headers need...] [HIDES libraries that only its sources need...])
#
# All sources below the calling folder, but for those in programs/. They are linked as objects, not as an archive,
# so that classes which only register themselves reach every program.
function(thornwake_library name)
  cmake_parse_arguments(arg "" "" "USES;HIDES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} *.cpp)
  list(FILTER sources EXCLUDE REGEX "(^|/)programs/")
  add_library(${name}-objects OBJECT ${sources})
  target_include_directories(${name}-objects PUBLIC ${PROJECT_SOURCE_DIR})
  target_link_libraries(${name}-objects PUBLIC ${arg_USES} PRIVATE ${arg_HIDES})
  add_library(${name} INTERFACE)
  target_link_libraries(${name} INTERFACE ${name}-objects $<TARGET_OBJECTS:${name}-objects>)
endfunction()

# thornwake_program(NAME SOURCES files... USES libraries...)
function(thornwake_program name)
  cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
  add_executable(${name} ${arg_SOURCES})
  target_link_libraries(${name} PRIVATE ${arg_USES})
endfunction()

# thornwake_test(NAME [PLAIN] USES libraries... [NEEDS targets whose output it reads or runs...])
#
# The program test-NAME, from all sources below the calling folder but for those in programs/. PLAIN marks tests of
# plain logic, which also run optimised and with GCC.
function(thornwake_test name)
  cmake_parse_arguments(arg "PLAIN" "" "USES;NEEDS" ${ARGN})
  if(NOT arg_PLAIN AND NOT THORNWAKE_CLIENT)
    return()
  endif()
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} *.cpp)
  list(FILTER sources EXCLUDE REGEX "(^|/)programs/")
  thornwake_program(test-${name} SOURCES ${sources} USES ${arg_USES} test-support GTest::gmock GTest::gtest_main)
  if(arg_NEEDS)
    add_dependencies(test-${name} ${arg_NEEDS})
  endif()
  if(arg_PLAIN OR THORNWAKE_SANITIZE)
    set_property(GLOBAL APPEND PROPERTY THORNWAKE_TESTS test-${name})
  else()
    set_target_properties(test-${name} PROPERTIES EXCLUDE_FROM_ALL ON)
  endif()
endfunction()

# thornwake_bench(NAME USES libraries... [NEEDS targets...]): the program bench-NAME, from NAME.cpp.
function(thornwake_bench name)
  cmake_parse_arguments(arg "" "" "USES;NEEDS" ${ARGN})
  thornwake_program(bench-${name} SOURCES ${name}.cpp USES ${arg_USES} benchmark::benchmark test-support)
  if(arg_NEEDS)
    add_dependencies(bench-${name} ${arg_NEEDS})
  endif()
endfunction()

# thornwake_fuzz(NAME SOURCES files... USES libraries...)
#
# The program fuzz-NAME. SOURCES names the entry point and the code under test, which is compiled once more with
# coverage and sanitizers; USES names outside libraries only.
function(thornwake_fuzz name)
  cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
  thornwake_program(fuzz-${name} SOURCES ${arg_SOURCES} USES ${arg_USES})
  target_include_directories(fuzz-${name} PRIVATE ${PROJECT_SOURCE_DIR})
  target_compile_options(fuzz-${name} PRIVATE -O1 -g -fsanitize=fuzzer,address,undefined -fno-sanitize-recover=all)
  target_link_options(fuzz-${name} PRIVATE -fsanitize=fuzzer,address,undefined)
endfunction()

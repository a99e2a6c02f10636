// How a request went, for whoever only hands it on. Its values stand in result_codes.h: a new one then concerns those
// files alone that name a code.
#pragma once

#include <cstdint>

class EnumTable;

namespace protos {

// Field 1 of every reply. The set is open: a code that is not listed is read as it came, counts as a failure like any
// other that is not OK, and shows in a text as its number.
enum class ResultCode : int32_t;
// Whoever reads or writes replies needs the names.
inline const EnumTable& DescribeEnum(ResultCode);

}  // namespace protos
